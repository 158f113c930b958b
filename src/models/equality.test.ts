import { expect, test } from 'vitest'
import { equal } from './equality'
import { int, record } from './record'

class Point extends record('Point', { x: int() }) {}
class Plain {
  constructor(readonly x: number) {}
}

test.each<[string, unknown, unknown, boolean]>([
  ['values that are not a number', Number.NaN, Number.NaN, true],
  ['an empty text and null', '', null, false],
  ['null and undefined', null, undefined, false],
  ['lists in the same order', [1, [2]], [1, [2]], true],
  ['lists in another order', [1, 2], [2, 1], false],
  ['a list and its beginning', [1, 2], [1], false],
  ['a list and a set', [1], new Set([1]), false],
  ['sets in another order', new Set([1, 2]), new Set([2, 1]), true],
  ['sets of equal records', new Set([new Point({ x: 1 })]), new Set([new Point({ x: 1 })]), true],
  ['different sets', new Set([1, 2]), new Set([1, 3]), false],
  [
    'maps in another order',
    new Map([
      ['a', [1]],
      ['b', [2]],
    ]),
    new Map([
      ['b', [2]],
      ['a', [1]],
    ]),
    true,
  ],
  ['maps with another value', new Map([['a', 1]]), new Map([['a', 2]]), false],
  ['maps with another key', new Map([['a', undefined]]), new Map([['b', undefined]]), false],
  ['objects with equal records', { p: new Point({ x: 1 }) }, { p: new Point({ x: 1 }) }, true],
  ['objects with another key', { a: undefined }, { b: undefined }, false],
  ['dates', new Date(5), new Date(5), true],
  ['different dates', new Date(5), new Date(6), false],
  ['objects of a class without a comparison', new Plain(1), new Plain(1), false],
])('%s', (_, a, b, isEqual) => {
  expect(equal(a, b)).toBe(isEqual)
  expect(equal(b, a)).toBe(isEqual)
})
