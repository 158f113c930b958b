/** Plain Latin letters for Vietnamese ones; the length stays, so positions in both texts are the same. */
export const removeVietnameseDiacritics = (text: string) =>
  text.replace(/[^\0-\x7f]/g, (letter) => plainLetters.get(letter) ?? letter)

/** What searches compare: "Nguyễn" and "NGUYEN" are the same, also with accents typed as marks of their own. */
export const searchForm = (text: string) => removeVietnameseDiacritics(text.normalize('NFC').toLowerCase())

export const containsText = (text: string, part: string) => searchForm(text).includes(searchForm(part))

/** The text in pieces, of which every second one is what a search for `part` has found. */
export function splitByHits(text: string, part: string) {
  const searched = searchForm(part)
  if (!searched) return [text]
  // The letters of the search form are those of this one, in number and order.
  const shown = text.normalize('NFC')
  let place = 0
  const next = (length: number) => {
    place += length
    return shown.slice(place - length, place)
  }
  const [start = '', ...others] = searchForm(text).split(searched)
  return [next(start.length), ...others.flatMap((other) => [next(searched.length), next(other.length)])]
}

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
