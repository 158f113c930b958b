import { expect, test } from 'vitest'
import { DashboardType } from '../../../services/dashboard/DashboardReportCatalogue'
import { withType } from './reportTypes'

const types = [-1, 5, 6, 7].map((dashBoardTypeId) => new DashboardType({ dashBoardTypeId }))

test.each([
  ['one of all is unticked', [-1], 6, false, [5, 7]],
  ['the last missing one is ticked', [5, 7], 6, true, [-1]],
  ['another one is ticked', [7], 5, true, [5, 7]],
  ['the only one is unticked', [5], 5, false, []],
  ['the entry for all is ticked', [5], -1, true, [-1]],
  ['the entry for all is unticked', [-1], -1, false, []],
] as const)('%s', (_, ticked, typeId, isTicked, expected) => {
  expect(withType(types, ticked, typeId, isTicked)).toEqual(expected)
})
