import { expect, test } from 'vitest'
import { DashboardType } from '../../../services/dashboard/DashboardReportCatalogue'
import { withType } from './reportTypes'

const types = [-1, 5, 6, 7].map((dashBoardTypeId) => new DashboardType({ dashBoardTypeId }))

test.each([
  ['one less than all', [-1], 6, false, [5, 7]],
  ['the last that was missing', [5, 7], 6, true, [-1]],
  ['one of several', [7], 5, true, [5, 7]],
  ['the only one', [5], 5, false, []],
  ['all at once', [5], -1, true, [-1]],
  ['none at all', [-1], -1, false, []],
] as const)('%s', (_, ticked, typeId, isTicked, expected) => {
  expect(withType(types, ticked, typeId, isTicked)).toEqual(expected)
})
