/** Hides a phone number except for its last four digits: " *** ***1008 ". */
export function maskPhoneNumber(text: string) {
  if (text.length < 4) return text
  const stars = [...text.slice(0, -4)].map((_, index) => (index % 3 === 0 ? ' *' : '*'))
  return `${stars.join('')}${text.slice(-4)} `
}

/** Returns a text like "1m 5s" or "45s". */
export function formatCountdown(seconds: number) {
  const minutes = Math.floor(seconds / 60)
  return `${minutes >= 1 ? `${minutes}m ` : ''}${seconds % 60}s`
}
