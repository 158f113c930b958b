import { deflateSync } from 'node:zlib'
import { expect, test } from 'vitest'
import { VlpkPackage, writeVlpkPackage } from './VlpkPackage'

const bytes = (text: string) => new TextEncoder().encode(text)

/** Builds a package by hand from the index, the four digits of its length, and the data. */
const packed = (index: string, digits: readonly number[], data = '') =>
  new Uint8Array([
    ...bytes('vlpk'),
    ...deflateSync(Buffer.from([0, 0, 0, 0, ...digits, ...bytes(index + data)])),
  ])

test('the length of the index is written in base 255', async () => {
  const index = JSON.stringify({ a: { location: 1, length: 2 }, empty: { location: 0, length: 0 } }).padEnd(
    300,
  )
  const read = await VlpkPackage.read(packed(index, [0, 0, 1, 45], 'xyz'))
  expect([read.readText('a'), read.readText('empty'), read.readFile('b')]).toEqual(['yz', '', undefined])
  expect(read.readFile('constructor')).toBeUndefined()
})

test('a package that was written can be read', async () => {
  const names = Array.from({ length: 40 }, (_, index) => `tranh ảnh/${index}.svg`)
  const files = new Map(names.map((name) => [name, bytes(`<svg>${name}</svg>`)]))
  const read = await VlpkPackage.read(await writeVlpkPackage(files))
  expect(names.map((name) => read.readText(name))).toEqual(names.map((name) => `<svg>${name}</svg>`))
})

test.each([
  ['another file', bytes('PK, and more'), 'invalid vlpk data'],
  ['a short one', bytes('vlpk'), 'invalid vlpk data'],
  ['a list for an index', packed('[1]', [0, 0, 0, 3]), 'invalid vlpk data, fileIndexData not found.'],
  ['an index that runs past the end', packed('{}', [0, 0, 9, 0]), 'invalid vlpk data'],
])('%s is refused', async (_, content, message) => {
  await expect(VlpkPackage.read(content)).rejects.toThrow(new Error(message))
})
