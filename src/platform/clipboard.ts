/** Ends when the clipboard has taken the text; fails where the page may not use it, as on plain http. */
export async function copyToClipboard(text: string) {
  if (!navigator.clipboard) throw new Error('This page has no access to the clipboard')
  await navigator.clipboard.writeText(text)
}
