import { expect, test } from 'vitest'
import { clearPaper } from './signaturePicture'

test.each([
  ['white paper', [255, 255, 255], true],
  ['grey 140', [140, 140, 140], true],
  ['grey 139', [139, 139, 139], false],
  ['blue ink', [40, 44, 180], false],
])('%s (%s) becomes transparent: %s', (_, colour, isGone) => {
  const pixels = Uint8ClampedArray.from([...colour, 255])
  expect(clearPaper(pixels)).toBe(!isGone)
  expect([...pixels]).toEqual(isGone ? [0, 0, 0, 0] : [...colour, 255])
})
