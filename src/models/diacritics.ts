/** Plain Latin letters for Vietnamese ones; the length stays, so positions in both texts are the same. */
export const removeVietnameseDiacritics = (text: string) =>
  text.replace(/[^\0-\x7f]/g, (letter) => plainLetters.get(letter) ?? letter)

/** What searches compare: "Nguyễn" and "NGUYEN" are the same, also with accents typed as marks of their own. */
export const searchForm = (text: string) => removeVietnameseDiacritics(text.normalize('NFC').toLowerCase())

export const containsText = (text: string, part: string) => searchForm(text).includes(searchForm(part))

const accented = {
  a: 'àáạảãâầấậẩẫăằắặẳẵ',
  e: 'èéẹẻẽêềếệểễ',
  o: 'òóọỏõôồốộổỗơờớợởỡ',
  u: 'ùúụủũưừứựửữ',
  i: 'ìíịỉĩ',
  d: 'đ',
  y: 'ỳýỵỷỹ',
}

const plainLetters = new Map(
  Object.entries(accented).flatMap(([plain, letters]) =>
    [...letters].flatMap((letter) => [
      [letter, plain] as const,
      [letter.toUpperCase(), plain.toUpperCase()] as const,
    ]),
  ),
)
