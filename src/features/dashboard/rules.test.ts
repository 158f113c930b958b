import { expect, test } from 'vitest'
import { UserRoles } from '../../models/enumerations'
import { periodOf } from '../../services/dashboard/periods'
import { SlaChart, SlaProcessSeries } from '../../services/dashboard/SlaChart'
import { periodNumbers, rateText, roleTabs, slaOf } from './rules'

test.each([
  [new Date(2026, 2, 10), [2026, 1], [2025, 2]],
  [new Date(2026, 6, 31), [2026, 2], [2026, 1]],
])('on %s the half-years begin with the present one and go back to 2019', (now, first, second) => {
  const periods = periodNumbers(now).map((number) => periodOf(number, now))
  expect(periods.slice(0, 2).map(({ year, half }) => [year, half])).toEqual([first, second])
  expect(periods.at(-1)).toMatchObject({ year: 2019, half: 1 })
})

test.each([
  ['the top management', { isTgd: true }, ['ceo', 'vp_ceo']],
  ['an assistant of the top management', { hasTgdLeader: true }, ['vp_ceo', 'ceo']],
  [
    'somebody with assistants and a leader in the top management',
    { hasTgdLeader: true, hasAssistants: true },
    ['boss', 'assistant'],
  ],
  ['an assistant', { roleLevel: UserRoles.tl }, ['assistant', 'boss']],
  ['a leader', { hasAssistants: true }, ['boss', 'assistant']],
])('the order of the tabs for %s', (_, flags, labels) => {
  const person = { isTgd: false, hasTgdLeader: false, hasAssistants: false, roleLevel: UserRoles.lddv }
  expect(roleTabs({ ...person, ...flags }).map(({ label }) => label)).toEqual(labels)
})

test.each([
  [[80, 0, 0, 0, 0, 0], 80, [80, null, null, null, null, null]],
  [[3, 0, 5, 2, 0, 7], 4, [3, 0, 5, 2, null, 7]],
  [[0, 0, 0, 0, 0, 0], 0, [null, null, null, null, null, null]],
  [[87, 88, 0, 0, 0, 0], 88, [87, 88, null, null, null, null]],
])('the months %j have the mean %i and the points %j', (values, mean, points) => {
  const months = new Map(values.map((value, index) => [`${index + 7}`, value]))
  const series = new SlaProcessSeries({ typeRole: 0, typeGroup: 4, year: 2025, monthValueMap: months })
  const chart = new SlaChart({
    slaProcesses: [series, series.with({ year: 2024, monthValueMap: new Map() })],
  })
  const period = periodOf(2, new Date(2026, 2, 10))
  expect(slaOf(chart, period, true, 4)).toEqual({ mean, points })
  expect(slaOf(chart, period, false, 4).mean).toBe(0)
})

test('if a group has several series, the last one with a value counts', () => {
  const months = (...values: [string, number][]) =>
    new SlaProcessSeries({ typeRole: 0, typeGroup: 1, year: 2026, monthValueMap: new Map(values) })
  const slaProcesses = [months(['1', 99]), months(['1', 70]), months(['1', 0], ['9', 90])]
  const { mean, points } = slaOf(new SlaChart({ slaProcesses }), periodOf(1, new Date(2026, 2, 10)), true, 1)
  expect([mean, points[0]]).toEqual([70, 70])
})

test.each([
  [2, 3, '66.7 %'],
  [1, 8, '12.5 %'],
  [4, 4, '100.0 %'],
  [3, 0, '0.0 %'],
  [null, null, '0.0 %'],
])('%s of %s are %s', (part, total, rate) => {
  expect(rateText(part, total)).toBe(rate)
})
