import { expect, test } from 'vitest'
import { PageRequest } from '../src/models/paging'
import { SignRepository } from '../src/services/sign/SignRepository'
import { emptyFilter } from '../src/services/sign/signListRequest'
import { startTestBank } from './testBank'

const bank = startTestBank()

// The default days depend on the real date, but this bank's clock is in March 2024.
const days = { fromDate: new Date(2024, 0, 1), toDate: new Date(2024, 2, 6) }

const listOf = (tabId: number, state: number, filter = {}) =>
  new SignRepository().getSignHomeList(new PageRequest(), {
    tabId,
    states: [state],
    mediaType: 5,
    keyword: '',
    filter: { ...emptyFilter, ...days, ...filter },
  })

test('only people with its tab can open a list, or the assistants of the same leaders', async () => {
  await bank.signIn('quan.trinh')
  expect((await listOf(3, 10, { personId: 1003 })).rows.length).toBeGreaterThan(0)
  await expect(listOf(3, 10, { personId: 1004 })).rejects.toThrow('PageDataCommon')
  await expect(listOf(1, -10)).rejects.toThrow('PageDataCommon')
})

test('people can only sign texts that wait for them', async () => {
  await bank.signIn('phuong.do')
  const texts = new SignRepository()
  expect(await texts.getSignTypes([9001, 9011, 9012])).toBe(0)
  await expect(texts.getSignTypes([9001, 9008])).rejects.toThrow()
  expect((await bank.requests('text/v1.0/sign-type')).map(({ body }) => body)).toEqual([
    [9001, 9011, 9012],
    [9001, 9008],
  ])
  expect((await texts.getApprovalWaiting()).status).toBe(null)
})
