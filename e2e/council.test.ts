import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { placeOf } from './support/placeOf.ts'
import { pullDown } from './support/pullDown.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00', as: 'phuong.do' })

const searches = () => app.requests('calendar/v1.0/administrative-council/find-meeting-record')
const record = (page: Page, number: number) => page.getByRole('heading', { name: `HSH-${number}` })

test('a member of the council reads its records', async () => {
  const page = await app.goOn({ size: 'tablet' })
  await button(page, 'Hồ sơ họp').click()
  await page.getByRole('heading', { name: 'Hồ sơ họp (57)' }).waitFor()
  await record(page, 125).waitFor()
  expect(await searches()).toMatchObject([
    {
      query: { page: '0', size: '20' },
      body: {
        keyword: '',
        fileName: null,
        committeeCouncilId: null,
        fromDate: '2026-02-08',
        toDate: '2026-04-09',
        isWeb: 0,
      },
    },
  ])
  expect(await page.getByText('Thư ký').count()).toBe(0)
  await expectAccessible(page)

  await button(page, 'Bộ lọc').click()
  await expectAccessible(page)
  await button(page, 'Xóa bộ lọc').click()
  await page.getByPlaceholder('Tìm mã, tên hồ sơ họp').fill('hsh-121')
  await page.keyboard.press('Enter')
  await record(page, 121).waitFor()
  expect(await searches()).toHaveLength(2)
  await button(page, 'Xóa nội dung').click()
  await record(page, 125).waitFor()
  // Pulling down reloads the list even if it has just loaded, and searches for what was typed meanwhile.
  await page.getByPlaceholder('Tìm mã, tên hồ sơ họp').fill('hsh-123')
  await pullDown(page)
  await record(page, 123).waitFor()
  const asked = (await searches()).length
  await pullDown(page)
  await expect.poll(searches).toHaveLength(asked + 1)

  await button(page, /^Biên bản họp.pdf/).click()
  await page.getByRole('heading', { name: 'Biên bản họp.pdf' }).waitFor()
  await page.goBack()
  const download = page.waitForEvent('download')
  await button(page, /^Tài liệu trình họp.docx/).click()
  expect((await download).suggestedFilename()).toBe('Tài liệu trình họp.docx')
})

test('a push message opens a record on tablets, and phones say that this needs a tablet', async () => {
  const message = { feature_id: 'ho_so_hop', text_id: 125, receiver_id: 1008, title: 'Hồ sơ họp mới' }
  for (const size of ['tablet', 'phone'] as const) {
    const page = await app.open({ size })
    await app.push({ body: JSON.stringify({ ...message, content: 'Hội đồng quản trị' }) })
    await button(page, /Hồ sơ họp mới/).click()
    const dialog = page.getByRole('dialog')
    await dialog.getByText(size === 'tablet' ? 'HSH-125' : /chỉ xem được trên máy tính bảng/).waitFor()
    await expectAccessible(page)
    await page.context().close()
  }
})

test('a record that has failed can be loaded again in the middle of its dialog', async () => {
  const page = await app.open({ size: 'tablet' })
  await app.replies({ path: 'calendar/v1.0/administrative-council/detail-meeting-record-info', status: 502 })
  const message = { feature_id: 'ho_so_hop', text_id: 125, receiver_id: 1008, title: 'Hồ sơ họp mới' }
  await app.push({ body: JSON.stringify({ ...message, content: 'Hội đồng quản trị' }) })
  await button(page, /Hồ sơ họp mới/).click()
  const dialog = page.getByRole('dialog')
  const [, middle] = (await placeOf(dialog)).middle
  const retry = button(page, 'Thử lại')
  expect((await placeOf(retry)).y).toBeGreaterThan(middle)
  expect((await placeOf(dialog.locator('img'))).y).toBeLessThan(middle)
  await retry.click()
  await dialog.getByText('HSH-125').waitFor()
  expect(app.errors.splice(0)).toHaveLength(1)
})
