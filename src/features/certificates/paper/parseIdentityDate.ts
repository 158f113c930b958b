import { tryParseDateTime } from '../../../models/dates'

/**
 * Reads a date as it is written on a paper: "05/03/2021", "05-03-2021", "03/2021", "Ngày 05 tháng 03 năm 2021". Null if
 * it can't be read.
 */
export function parseIdentityDate(text: string): Date | null {
  const parts = text
    .normalize()
    .replaceAll('-', '/')
    .replace(/\s|ngày/gi, '')
    .replace(/tháng|năm/gi, '/')
    .split('/')
  const [day, month, year] = parts.length === 2 ? ['01', ...parts] : parts
  if (parts.length > 3 || !year || !month || !day) return null
  return tryParseDateTime(`${year.padStart(4, '0')}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`)
}
