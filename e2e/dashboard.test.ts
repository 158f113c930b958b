import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { pullDown } from './support/pullDown.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

/** Plain pages replace the screens of other areas. They show the arguments with which they were opened. */
const app = await startApp({ now: '2026-03-10T08:00', path: 'dev/tryout.html?standIns=/taskList' })

const data = (given: unknown) => ({ errorCode: '000', data: JSON.stringify(given) })
const openHome = (page: Page) => page.getByRole('button', { name: 'Trang chủ' }).click()

test('an assistant follows the missions of the board and opens those behind a figure', async () => {
  const counts = { total: 3, completed: 2, notCompleted: 1, completedOnTime: 2, upcoming: 3 }
  await app.replies({ path: 'mission/v1.0/dashboard', reply: data(counts) })
  const page = await app.open({ as: 'quan.trinh', size: 'tablet' })
  await openHome(page)
  await page.getByText('Tỷ lệ hoàn thành luỹ kế66.7 %').waitFor()
  await page.getByText('Công việc sẽ đến hạn3.0').waitFor()
  const [request] = await app.requests('mission/v1.0/dashboard')
  expect(request?.body).toEqual({
    missionTypes: [5],
    fromDate: '2026-01-01T00:00:00.000000000',
    toDate: '2026-03-10T23:59:00.000000000',
  })
  await page.getByRole('button', { name: 'Tiến độ theo đơn vị' }).click()
  await page.getByRole('button', { name: /^Khối Công nghệ thông tin, Công việc hoàn thành: / }).waitFor()
  await expectAccessible(page)

  await page.getByRole('button', { name: 'Công việc chưa hoàn thành 1' }).click()
  const { kind, presetTab, filter } = JSON.parse(await page.locator('output').last().innerText())
  expect([kind, presetTab]).toEqual(['deliver', 'unClosed'])
  const days = [filter.deadlineFrom, filter.deadlineTo].map((day) => new Date(day).toLocaleDateString('vi'))
  expect(days).toEqual(['1/1/2026', '9/3/2026'])
})

test('missions that the unit performs only have monthly figures, which are loaded again for other types', async () => {
  const page = await app.open({ as: 'hung.dinh', size: 'tablet' })
  await openHome(page)
  await page.getByRole('button', { name: /^03\/2026, Công việc hoàn thành: / }).waitFor()
  expect(await app.requests('mission/v1.0/dashboard-org')).toEqual([])
  await page.getByRole('button', { name: /^Loại công việc/ }).click()
  await page.getByRole('checkbox', { name: 'Nhiệm vụ do Ban Tổng Giám đốc giao' }).uncheck()
  await expectAccessible(page)
  await app.replies({ path: 'mission/v1.0/org-perform/dashboard', reply: { errorCode: '500' } })
  await page.getByRole('button', { name: 'Xác nhận' }).click()
  await page.getByText('Tổng công việc đến hạnLỗi dữ liệu').waitFor()
  expect(app.errors.splice(0)).toHaveLength(1)
  await page.getByRole('button', { name: 'Loại công việc : Tất cả' }).waitFor()
  const bodies = (await app.requests('mission/v1.0/org-perform/dashboard')).map(({ body }) => body)
  expect(bodies).toMatchObject([{ missionTypes: [5] }, { missionTypes: [] }])
})

test('the management sees its half-years, and the groups of a report', async () => {
  const months = (values: Record<string, number>) => ({
    typeRole: 0,
    typeGroup: 4,
    year: 2026,
    monthValueMap: values,
  })
  const sla = { slaStandard: 85, slaProcessDTOS: [months({ 1: 80, 2: 0, 3: 0, 4: 0, 5: 0, 6: 0 })] }
  await app.replies({ path: 'sign/v1.0/sla', reply: data(sla) })
  const counted = { isShown: true, leaderDetail: { detailProcessed: { 3: 76 } } }
  await app.replies({ path: 'text/v1.0/sla/count-text', reply: data(counted) })
  const page = await app.open({ as: 'hung.dinh' })
  await openHome(page)

  const profiles = page.getByRole('region', { name: 'Số lượng hồ sơ' })
  await profiles.getByRole('img', { name: 'T3, Đã ký: 76' }).waitFor()
  await profiles.getByText('100', { exact: true }).waitFor()
  const slaCard = page.getByRole('region', { name: 'SLA xử lý hồ sơ' })
  await slaCard.getByText('80%', { exact: true }).first().waitFor()
  expect(await slaCard.getByRole('img').count()).toBe(1)
  await expectAccessible(page)

  await app.replies({ path: 'text/v1.0/sla/count-text', delay: 1000 })
  const period = profiles.getByRole('combobox', { name: 'Kỳ' })
  await period.selectOption('Kỳ II - 2025')
  expect(await period.inputValue()).toBe('2')
  await profiles.getByText('T12').waitFor()
  const asked = await app.requests('text/v1.0/sla/count-text')
  expect(asked.at(-1)?.body).toEqual({ leaderYear: 2025, assistantYear: 2025 })

  await app.replies({ path: 'sign/v1.0/sla', status: 500 })
  await slaCard.getByRole('combobox', { name: 'Kỳ' }).selectOption('Kỳ II - 2025')
  await slaCard.getByRole('button', { name: 'Thử lại' }).click()
  await slaCard.getByText('T12').waitFor()
  expect(app.errors.splice(0)).toEqual([expect.stringContaining('status 500')])

  const groups = page.getByRole('region', { name: 'Số lượng văn bản' })
  await groups.getByRole('button', { name: 'Nhóm văn bản' }).click()
  await expect.poll(() => groups.getByRole('figure').getByRole('listitem').count()).toBeGreaterThan(1)
})

test('pulling down returns home to the latest report and the present half-year, coming back to it does not', async () => {
  const page = await app.open({ as: 'hung.dinh', size: 'tablet' })
  await openHome(page)
  const profiles = page.getByRole('region', { name: 'Số lượng hồ sơ' })
  const period = profiles.getByRole('combobox', { name: 'Kỳ' })
  const reported = page.getByRole('region', { name: 'Số lượng văn bản' })
  const reportDay = reported.getByRole('button', { name: /^\d\d\// })
  await reportDay.waitFor()
  const reportsAsked = () => app.bodies('report-note/v1.0/count')
  const [latest] = await reportsAsked()
  await period.selectOption('Kỳ II - 2025')
  await reportDay.click()
  await page.getByRole('dialog').getByRole('button', { name: /^2, / }).click()
  await expect.poll(() => reportDay.innerText()).toBe('02/03/2026')

  await page.getByRole('button', { name: 'Danh bạ' }).click()
  await openHome(page)
  await expect.poll(() => app.requests('text/v1.0/sla/count-text')).toHaveLength(3)
  expect([await period.inputValue(), await reportDay.innerText()]).toEqual(['2', '02/03/2026'])

  // If reloading fails, the choice and its figures stay.
  const figures = [await profiles.innerText(), await reported.innerText()]
  await app.replies({ path: 'text/v1.0/sla/count-text', isLost: true })
  await app.replies({ path: 'report-note/v1.0/count', isLost: true })
  await page.getByRole('main').getByRole('heading').first().scrollIntoViewIfNeeded()
  await pullDown(page)
  await told(page, 'Không tải được dữ liệu.')
  expect([await period.inputValue(), await reportDay.innerText()]).toEqual(['2', '02/03/2026'])
  expect([await profiles.innerText(), await reported.innerText()]).toEqual(figures)
  expect(app.errors.splice(0)).toHaveLength(2)
  await page.getByRole('alert').last().click()
  await app.forget()

  await app.replies({ path: 'text/v1.0/sla/count-text', delay: 2000 })
  await pullDown(page)
  await expect.poll(async () => (await reportsAsked()).at(-1)).toEqual(latest)
  expect(await period.inputValue()).toBe('1')
  await period.selectOption('Kỳ I - 2025')
  await profiles.getByText('T6').waitFor()
  expect(await toastsOf(page)).toHaveLength(1)
})
