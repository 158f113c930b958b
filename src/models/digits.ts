/** Replaces the digits of other scripts, which some keyboards type: "٣" and "３" become "3". */
export const plainDigits = (text: string) =>
  text.replace(/(?!\d)\p{Nd}/gu, (digit) => {
    const code = digit.codePointAt(0) ?? 0
    // The ten digits of a script have successive codes.
    let first = code
    while (/\p{Nd}/u.test(String.fromCodePoint(first - 1))) first--
    return `${(code - first) % 10}`
  })

export const digitsIn = (text: string) => plainDigits(text).replace(/\D/g, '')
