import { expect, test } from 'vitest'
import { formatDate } from '../../models/dates'
import { type Week, weekOf, weeksOfMonth } from './weeks'

const textOf = ({ start, end }: Week) => `${formatDate('dd/MM', start)} - ${formatDate('dd/MM', end)}`

test.each([
  ['Wednesday', '2024-01-10T15:30', '08/01 - 14/01'],
  ['Sunday', '2024-01-14T23:59', '08/01 - 14/01'],
  ['Monday', '2024-01-08T00:00', '08/01 - 14/01'],
  ['over the new year', '2025-01-01T00:00', '30/12 - 05/01'],
])('the week of a day runs from Monday to Sunday: %s', (_, day, week) => {
  expect(textOf(weekOf(new Date(day)))).toBe(week)
})

test.each([
  ['2025-06-15', 6, '26/05 - 01/06', '30/06 - 06/07'],
  ['2024-07-31', 5, '01/07 - 07/07', '29/07 - 04/08'],
  ['2021-02-01', 4, '01/02 - 07/02', '22/02 - 28/02'],
])('the weeks of the month of %s', (day, count, first, last) => {
  const weeks = weeksOfMonth(new Date(`${day}T12:00`)).map(textOf)
  expect([weeks.length, weeks[0], weeks.at(-1)]).toEqual([count, first, last])
})
