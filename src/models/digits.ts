/** Keyboards of some languages have digits of their own: "٣" and "３" are 3. */
export const plainDigits = (text: string) =>
  text.replace(/(?!\d)\p{Nd}/gu, (digit) => {
    const code = digit.codePointAt(0) ?? 0
    // Each script has its ten side by side.
    let first = code
    while (/\p{Nd}/u.test(String.fromCodePoint(first - 1))) first--
    return `${(code - first) % 10}`
  })

export const digitsIn = (text: string) => plainDigits(text).replace(/\D/g, '')
