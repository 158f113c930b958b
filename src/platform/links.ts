/**
 * Opens an address outside the application: of the web or of the app store, nothing else, since addresses come
 * with data and "javascript:" would run here. False when it was not opened.
 */
export function openLink(address: string): boolean {
  const link = URL.canParse(address) ? new URL(address) : null
  if (link?.protocol === 'market:') {
    leadOut(link)
    return true
  }
  if (link?.protocol !== 'https:' && link?.protocol !== 'http:') return false
  const opened = window.open(link, '_blank')
  if (!opened) return false
  opened.opener = null
  return true
}

export const callNumber = (number: string) => leadOut(`tel:${encode(number)}`)
export const writeMessage = (number: string) => leadOut(`sms:${encode(number)}`)
export const writeMail = (address: string, subject = '') =>
  leadOut(`mailto:${encode(address)}?subject=${encodeURIComponent(subject)}`)

/** Another application is just being opened. The page stays, though browsers ask it whether it may go. */
export let isLeadingOut = false

function leadOut(link: string | URL) {
  isLeadingOut = true
  location.assign(link)
  isLeadingOut = false
}

/** So that a number or address can't add receivers or fields to the link. */
const encode = (target: string) =>
  encodeURIComponent(target.trim()).replaceAll('%2B', '+').replaceAll('%40', '@')
