import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { pullDown } from './support/pullDown.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00' })

const sizes = ['phone', 'tablet'] as const
type Size = (typeof sizes)[number]

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })
const bodies = async (path: string) => (await app.requests(path)).map(({ body }) => body)
const list = 'report-note/v1.0/get-list'
const everything = { reportId: 31, keyword: '', isNote: null, organGroupIds: null, textGroupIds: null }
const titleOf = (day: string) => `Văn bản báo cáo ngày ${day}`

async function openReport(as: string, size: Size, tile: string | RegExp = /^Tổng số/) {
  const page = await app.open({ as, size })
  await button(page, 'Trang chủ').click()
  await button(page, tile).first().click()
  await page.getByRole('heading', { name: /^Văn bản báo cáo ngày/ }).waitFor()
  return page
}

test.each(sizes)('on a %s the lines of a report come page by page', async (size) => {
  const page = await openReport('hung.dinh', size, /^Quan trọng/)
  await expect.poll(() => bodies(list)).toEqual([{ ...everything, isNote: 1 }])
  await page.getByRole('tab', { name: 'Quan trọng (6)' }).waitFor()
  await expectAccessible(page)
  await page.getByRole('tab', { name: 'Tổng số' }).click()
  await page.getByRole('tab', { name: 'Tổng số (45)' }).waitFor()
  await expectAccessible(page)
})
