import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'
import { told } from './support/toastsOf.ts'

const app = await startApp()
const open = () => app.open({ path: 'dev/gallery.html?group=sections' })

test('a section opens by its whole row, and its buttons stay buttons', async () => {
  const page = await open()
  const section = page.getByRole('button', { name: 'Tệp đính kèm (3)' })
  const body = page.getByText('Kính gửi').first()
  await section.waitFor()
  await expectAccessible(page)
  await page.getByRole('heading', { name: 'Tệp đính kèm (3)' }).click({ force: true })
  await expect.poll(() => body.isVisible()).toBe(false)
  expect(await section.getAttribute('aria-expanded')).toBe('false')
  await section.press('Enter')
  await expect.poll(() => body.isVisible()).toBe(true)

  await page.getByRole('button', { name: 'Xóa', exact: true }).click()
  await page.getByText('Đã xóa').waitFor()
})

test('a section closed by hand opens again when there is something new in it', async () => {
  const page = await open()
  const section = page.getByRole('button', { name: /^Ý kiến/ })
  const reload = page.getByRole('button', { name: 'Tải lại', exact: true })
  await section.click()
  const states = []
  for (const _ of ['the same', 'something new']) {
    await reload.click()
    states.push(await section.getAttribute('aria-expanded'))
  }
  expect(states).toEqual(['false', 'true'])
})

test('a long list shows ten more rows at a time, and a failed page when it is loaded again', async () => {
  const page = await open()
  const list = page.locator('figure', { hasText: 'CollapsibleSection: a further page failed' })
  const rows = list.getByRole('listitem')
  const tap = (name: string) => list.getByRole('button', { name, exact: true }).click()
  await expect.poll(() => rows.count()).toBe(10)
  await tap('Xem thêm')
  await list.getByText('Không tải được dữ liệu.').waitFor()
  expect(await rows.count()).toBe(10)
  await tap('Thử lại')
  await expect.poll(() => rows.count()).toBe(20)
  await tap('Xem thêm')
  await expect.poll(() => rows.count()).toBe(25)
  expect(await list.getByRole('button', { name: 'Xem thêm' }).count()).toBe(0)
})

test('rows that failed to reload are loaded when people want more of them', async () => {
  const page = await open()
  const list = page.locator('figure', { hasText: 'CollapsibleSection: cannot be renewed at first' })
  await expect.poll(() => list.getByRole('listitem').count()).toBe(10)
  await list.getByRole('button', { name: 'Làm mới' }).click()
  await told(page, 'Không tải được dữ liệu.')
  await list.getByRole('button', { name: 'Xem thêm' }).click()
  await expect.poll(() => list.getByRole('listitem').count()).toBe(20)
})

test('a short section leads to all of its rows, and a closed one only loads when it is opened', async () => {
  const page = await open()
  const parts = page.locator('figure', { hasText: 'DetailSections' })
  const section = (title: string) => parts.locator('section').filter({ hasText: title })
  await expect.poll(() => section('Người ký').getByRole('listitem').count()).toBe(2)
  await section('Người ký').getByRole('button', { name: 'Xem thêm' }).click()
  await page.getByRole('dialog').getByText('Nguyễn Thị Ánh 5', { exact: true }).waitFor()
  await expectAccessible(page)
  await page.goBack()

  await parts.getByRole('button', { name: 'Đơn vị (3)' }).click()
  await expect.poll(() => section('Đơn vị').getByRole('listitem').count()).toBe(3)
  expect(await parts.getByRole('button', { name: 'Ghi chú (0)' }).count()).toBe(0)
  await section('Địa điểm').getByRole('button', { name: 'Thử lại' }).waitFor()
})

test('a long text is cut, with the way to all of it on its last line', async () => {
  const page = await open()
  const text = page.locator('figure', { hasText: 'ExpandableText: very long text' }).locator('div div')
  const link = text.getByRole('button', { name: 'Xem thêm' })
  await link.waitFor()
  const [cut, way] = await Promise.all([text.boundingBox(), link.boundingBox()])
  expect((way?.y ?? 0) + (way?.height ?? 0)).toBeCloseTo((cut?.y ?? 0) + (cut?.height ?? 0), -1)
  await link.click()
  await expect.poll(async () => (await text.boundingBox())?.height).toBeGreaterThan(2 * (cut?.height ?? 0))
  const [letters, box] = await text.evaluate((element) => {
    const range = document.createRange()
    range.selectNodeContents(element.lastChild ?? element)
    return [range.getBoundingClientRect().top, element.getBoundingClientRect().top]
  })
  expect(letters).toBeCloseTo(box ?? 0, -1)
  await text.getByRole('button', { name: 'Thu gọn' }).click()
  await expect.poll(async () => (await text.boundingBox())?.height).toBe(cut?.height)
})
