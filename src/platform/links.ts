/**
 * Opens an address outside the application: of the web or of the app store, nothing else, since addresses come
 * with data and "javascript:" would run here. False when it was not opened.
 */
export function openLink(address: string): boolean {
  const link = URL.canParse(address) ? new URL(address) : null
  if (link?.protocol === 'market:') {
    location.assign(link)
    return true
  }
  if (link?.protocol !== 'https:' && link?.protocol !== 'http:') return false
  const opened = window.open(link, '_blank')
  if (!opened) return false
  opened.opener = null
  return true
}

export const callNumber = (number: string) => location.assign(`tel:${encode(number)}`)
export const writeMessage = (number: string) => location.assign(`sms:${encode(number)}`)
export const writeMail = (address: string, subject = '') =>
  location.assign(`mailto:${encode(address)}?subject=${encodeURIComponent(subject)}`)

/** So that a number or address can't add receivers or fields to the link. */
const encode = (target: string) =>
  encodeURIComponent(target.trim()).replaceAll('%2B', '+').replaceAll('%40', '@')
