/** Replaces Vietnamese letters by plain ones. The length doesn't change, so positions are the same in both texts. */
export const removeVietnameseDiacritics = (text: string) =>
  text.replace(/[^\0-\x7f]/g, (letter) => plainLetters.get(letter) ?? letter)

/**
 * Returns the form of a text that searches compare: "nguyen" for both "Nguyễn" and "NGUYEN". The accents may be
 * characters of their own.
 */
export const searchForm = (text: string) => removeVietnameseDiacritics(text.normalize('NFC').toLowerCase())

export const containsText = (text: string, part: string) => searchForm(text).includes(searchForm(part))

/** Splits a text so that the hits of a search for `part` can be marked. Every second piece is a hit. */
export function splitByHits(text: string, part: string) {
  const searched = searchForm(part)
  if (!searched) return [text]
  // `shown` is as long as its search form, so positions are the same in both.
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
