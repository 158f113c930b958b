import { expect, test } from 'vitest'
import { isDecimal, readMessage } from './readMessage'

test.each([
  ['120', false],
  ['120.0', true],
  ['-3.00', true],
  ['1e2', true],
  ['1.5E1', true],
  ['120.5', true],
  ['"120.0"', false],
  ['null', false],
])('%s is written as a decimal: %s', (written, expected) => {
  const values = readMessage(`{"size":${written},"other":1.0}`) as Record<string, unknown>
  expect(isDecimal(values, 'size')).toBe(expected)
  expect(values.size).toEqual(JSON.parse(written))
})

test('texts that look like decimals stay as they are, and decimals in lists are known', () => {
  const text = String.raw`{"a":["\"1.0\" \\",2.0,{"b":"3.0"}],"1.0":4}`
  const values = readMessage(text) as { a: unknown[] }
  expect(values).toEqual(JSON.parse(text))
  expect([isDecimal(values.a, '1'), isDecimal(values.a, '0')]).toEqual([true, false])
})

test('a long message is read in one go, whatever it contains', () => {
  const long = 1_000_000
  expect(() => readMessage(`"${'\\"'.repeat(long)}`)).toThrow(SyntaxError)
  const numbers = `{"a":1.0,"b":${'1'.repeat(long)},"c":1.${'0'.repeat(long)}5}`
  expect(readMessage(numbers)).toEqual(JSON.parse(numbers))
})
