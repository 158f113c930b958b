import { expect, test } from 'vitest'
import { parseInOrder } from './parseInOrder'

test('an object with whole numbers as keys keeps their order', () => {
  const parsed = parseInOrder('{"people": {"12":"A", "-1" : "all", "7" :{"3":1,"2":[]}}, "total":2}')
  expect(parsed).toEqual({
    people: new Map<string, unknown>([
      ['12', 'A'],
      ['-1', 'all'],
      [
        '7',
        new Map<string, unknown>([
          ['3', 1],
          ['2', []],
        ]),
      ],
    ]),
    total: 2,
  })
  expect([...(parsed as { people: Map<string, unknown> }).people.keys()]).toEqual(['12', '-1', '7'])
})

test('numbers inside texts are not taken for keys', () => {
  const value = { note: 'see {"12": "A"}, "7":', 'x"12': 1, '\\': '{ "5":1', list: ['12', '7'] }
  expect(parseInOrder(JSON.stringify(value))).toEqual(value)
})

test('text that is not JSON fails', () => {
  expect(() => parseInOrder('{"12":')).toThrow(SyntaxError)
})
