/**
 * Opens a web or app store address outside the application, and returns whether that worked. Other kinds of addresses
 * are refused, because they may come from outside, and "javascript:" would run a script here.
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
export function writeMail(address: string, subject = '') {
  // A line break could begin another header, such as a further receiver. Half an emoji, which remains where a service
  // has cut a title, can't be encoded.
  const line = subject.replace(/[\r\n\p{Surrogate}]+/gu, ' ')
  leadOut(`mailto:${encode(address)}?subject=${encodeURIComponent(line)}`)
}

/** True while a link opens another application. Browsers fire `beforeunload` then, although the page stays open. */
export let isLeadingOut = false

function leadOut(link: string | URL) {
  isLeadingOut = true
  location.assign(link)
  isLeadingOut = false
}

/** Encodes a number or address, so that it can't add receivers or fields to the link. */
const encode = (target: string) =>
  encodeURIComponent(target.trim()).replaceAll('%2B', '+').replaceAll('%40', '@')
