import { expect, test } from 'vitest'
import { partsOf } from './viewerFrame'

test.each([
  // The left and the right side ("-" if hidden), the visible panes with their buttons, and `hasTab`.
  ['file', '-', 'left file back', true],
  ['list', '-', 'left list back', false],
  ['-', 'file', 'right file back close', true],
  ['-', 'list', 'right list back', false],
  ['file', 'file', 'left file back close, right file close', false],
  ['file', 'list', 'left file back close, right list close', false],
  ['list', 'file', 'left list back close, right file close', false],
])('left: %s, right: %s', (left, right, panes, hasTab) => {
  const parts = partsOf({
    isLeftShown: left !== '-',
    isRightShown: right !== '-',
    isLeftOpen: left === 'file',
    isRightOpen: right === 'file',
  })
  const told = parts.panes.map(({ side, isOpen, hasBack, canClose }) =>
    [side, isOpen ? 'file' : 'list', hasBack && 'back', canClose && 'close'].filter(Boolean).join(' '),
  )
  expect([told.join(', '), parts.hasTab]).toEqual([panes, hasTab])
})
