/** Copies a text. Throws an error if the page may not use the clipboard, as on plain http. */
export async function copyToClipboard(text: string) {
  if (!navigator.clipboard) throw new Error('This page has no access to the clipboard')
  await navigator.clipboard.writeText(text)
}
