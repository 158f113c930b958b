import { expect, test } from 'vitest'
import { endsOpen } from './menuDrag'

test.each([
  [31, false, false],
  [32, false, true],
  [95, true, true],
  [93, true, false],
])('released when %i pixels open (before: %s), the menu ends open: %s', (openedBy, wasOpen, isOpen) => {
  expect(endsOpen(openedBy, wasOpen)).toBe(isOpen)
})
