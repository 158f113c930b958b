import { expect, test } from 'vitest'
import { digitsIn, plainDigits } from './digits'

test('digits of all scripts count', () => {
  expect(plainDigits('+84 ٠٩١٢ ۳ ๔ ５ १ 𝟡')).toBe('+84 0912 3 4 5 1 9')
  expect(digitsIn('Số ٤٢²')).toBe('42')
})
