import { expect, test } from 'vitest'
import { decodeDataUriBase64 } from './dataUri'

test.each([
  ['data:image/png;base64,AP8=', new Uint8Array([0, 255])],
  ['data:image/png;base64,A*8=', null],
  ['data:image/png,AP8=', null],
])('%s', (text, bytes) => {
  expect(decodeDataUriBase64(text)).toEqual(bytes)
})
