import { expect, test } from 'vitest'
import { isWholePicture } from './isWholePicture'

// The first segment contains a smaller picture with an end of its own.
const jpeg = 'ffd8 ffe10006 ffd8ffd9 ffda0004 0102 12ff00ffd734'
const png = '89504e470d0a1a0a 0000000149484452 01 00000000 0000000249444154 0102 00000000'

test.each([
  ['a JPEG', `${jpeg} ffd9`, true],
  ['a JPEG with further data of the camera', `${jpeg} ffd9 00ffda00`, true],
  ['a JPEG without its end', jpeg, false],
  ['a PNG', `${png} 0000000049454e44 00000000`, true],
  ['a PNG without its end', png, false],
  ['a picture of another kind', '474946383961 0100', true],
])('%s', (_, hex, isWhole) => {
  const bytes = new Uint8Array(Buffer.from(hex.replaceAll(' ', ''), 'hex'))
  expect(isWholePicture(bytes.buffer)).toBe(isWhole)
})
