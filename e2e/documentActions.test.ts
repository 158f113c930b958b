import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { rowOf } from './support/rowOf.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

/** Plain pages replace the screens for a transfer and for a new task. */
const app = await startApp({
  now: '2026-03-10T06:30+07:00',
  as: 'anna.b',
  path: 'dev/tryout.html?standIns=transfer_document,/taskCreate',
})

const sizes = ['phone', 'tablet'] as const
type Size = (typeof sizes)[number]

const refusal = (errorCode: string, message = 'Từ chối') => ({
  status: 400,
  reply: { errorCode, message, data: null },
})

async function openDocument(size: Size, documentId: number, tab?: RegExp) {
  const page = await app.open({ size })
  await button(page, /Văn bản$/).click()
  if (tab) await button(page, tab).click()
  await rowOf(page, documentId).click()
  await page.getByRole('heading', { name: new RegExp(`^${documentId} - `) }).waitFor()
  return page
}

async function menuOf(page: Page) {
  await button(page, 'Thao tác khác').click()
  const menu = page.getByRole('dialog', { name: 'Thao tác khác' })
  await menu.waitFor()
  return menu
}

const entriesOf = async (menu: Awaited<ReturnType<typeof menuOf>>) =>
  (await menu.getByRole('button').allInnerTexts()).filter(Boolean)

test.each(sizes)('on a %s a document is skipped once, and taken back', async (size) => {
  const page = await openDocument(size, 5011)
  const menu = await menuOf(page)
  expect(await entriesOf(menu)).toEqual(['Giao nhiệm vụ', 'Xóa văn bản', 'Bỏ qua'])
  await expectAccessible(page)

  await app.replies({ path: 'document/v1.0/send-to-folder', ...refusal('403') })
  await button(page, 'Bỏ qua').last().click()
  await expect.poll(() => toastsOf(page)).toEqual(['Từ chối'])
  expect(await entriesOf(await menuOf(page))).toContain('Bỏ qua')
  // The answer gets lost, but the application finds the result.
  if (size === 'phone') await app.loseAnswer('document/v1.0/send-to-folder')
  await button(page, 'Bỏ qua').last().click()
  await expect.poll(() => toastsOf(page)).toHaveLength(2)
  const [, moved] = await app.bodies('document/v1.0/send-to-folder')
  expect(moved).toEqual({ documentInStaffIds: [expect.any(Number)], documentFolderType: 6 })

  if (size === 'phone') {
    await button(page, 'Xóa văn bản').waitFor()
    expect(await button(page, 'Thao tác khác').count()).toBe(0)
    await expectAccessible(page)
    await page.goBack()
  } else await page.getByRole('heading', { name: /^5014 - / }).waitFor()

  await button(page, /^Đã bỏ qua/).click()
  await rowOf(page, 5011).click()
  expect(await entriesOf(await menuOf(page))).toContain('Chuyển về văn bản đến')
  await button(page, 'Chuyển về văn bản đến').click()
  await told(page, 'Đã chuyển văn bản về mục văn bản đến')
  if (size === 'phone') {
    // The phone's menu still shows the number of documents.
    await page.goBack()
    await button(page, /^99\+\s*Văn bản$/).waitFor()
  }
  app.errors.splice(0)
})

test.each(sizes)('on a %s an answer is sent to A05 only once, and stays open', async (size) => {
  const page = await openDocument(size, 5012, /^Cho ý kiến ban hành/)
  const dialog = page.getByRole('dialog', { name: 'Chuyển A05' })
  await app.replies({ path: 'document/v1.0/send-document', ...refusal('500') })
  await button(page, 'Chuyển A05').click()
  await dialog.waitFor()
  await expectAccessible(page)
  await button(page, 'Xác nhận').click()
  await expect.poll(() => toastsOf(page)).toEqual(['Chuyển văn bản đến A05 không thành công'])
  await button(page, 'Xác nhận').dblclick()
  await dialog.waitFor({ state: 'detached' })
  await told(page, 'Đã chuyển văn bản đến A05')
  const body = { documentId: 5012, destination: 2 }
  expect(await app.bodies('document/v1.0/send-document')).toEqual([body, body])
  await button(page, 'Chuyển A05').waitFor()

  if (size === 'phone') await page.goBack()
  await rowOf(page, 5013).click()
  await button(page, 'Chuyển văn bản').waitFor()
  expect(await button(page, 'Chuyển A05').count()).toBe(0)
})

test.each(sizes)('on a %s a document can be deleted, unless something depends on it', async (size) => {
  const page = await openDocument(size, 5014)
  await menuOf(page)
  await button(page, 'Xóa văn bản').click()
  await button(page, 'Xác nhận').click()
  const dialog = page.getByRole('dialog', { name: 'Xóa văn bản' })
  await dialog.getByText('Văn bản đã được giao nhiệm vụ.').waitFor()
  expect(await entriesOf(dialog)).toEqual(['Quay lại'])
  await expectAccessible(page)
  await dialog.getByRole('button', { name: 'Quay lại' }).click()

  if (size === 'phone') await page.goBack()
  await rowOf(page, 5011).click()
  await page.getByRole('heading', { name: /^5011 - / }).waitFor()
  await menuOf(page)
  await button(page, 'Xóa văn bản').click()
  await expectAccessible(page)
  const path = 'document/v1.0/delete'
  const searches = await app.requests('document/v1.0/search')
  // If the bank refuses to show the document, that doesn't mean that it was deleted.
  await app.replies({ path, isLost: true })
  await app.replies({ path: 'document/v1.0/detail/info', reply: refusal('999').reply })
  await button(page, 'Xác nhận').click()
  await expect.poll(() => toastsOf(page)).toContainEqual(expect.stringContaining('\n5011 - '))
  if (size === 'phone') await app.loseAnswer(path)
  await button(page, 'Xác nhận').click()
  await expect.poll(() => rowOf(page, 5011).count()).toBe(0)
  await rowOf(page, 5014).waitFor()
  expect(await app.bodies(path)).toEqual([5014, 5011, 5011].map((id) => ({ documentIds: [id] })))
  await expect.poll(() => app.requests('document/v1.0/search')).toHaveLength(searches.length + 2)
  // The page of the deleted document doesn't try to load it again.
  expect(await toastsOf(page)).not.toContain('Không tải được dữ liệu.')
  app.errors.splice(0)
})

test.each(sizes)('on a %s an importance mark shows at once, here and in the list', async (size) => {
  const page = await openDocument(size, 5015, /^Theo dõi/)
  const path = 'document/v1.0/web/is-important'
  await app.replies({ path, ...refusal('500') })
  // On the tablet, the tap on the open row has loaded the document again. Wait for that.
  await page.waitForLoadState('networkidle')
  const loads = (await app.requests('document/v1.0/detail/info')).length
  await button(page, 'Đánh dấu quan trọng').click()
  await expect.poll(() => toastsOf(page)).toEqual(['Từ chối'])
  await button(page, 'Đánh dấu quan trọng').click()
  await button(page, 'Bỏ đánh dấu').waitFor()
  expect((await app.bodies(path)).at(-1)).toEqual({ documentIds: [5015], isImportant: 1, type: 1 })
  await expectAccessible(page)
  expect(await app.requests('document/v1.0/detail/info')).toHaveLength(loads)
  if (size === 'phone') await page.goBack()
  await rowOf(page, 5015).getByRole('img', { name: 'Quan trọng' }).waitFor()
})

test('the application asks about a running transfer until it is done', async () => {
  const page = await openDocument('phone', 5016)
  const path = 'document/v1.0/group/transferring'
  expect(await button(page, 'Đang chuyển').isDisabled()).toBe(true)
  await expectAccessible(page)
  await button(page, 'Chuyển văn bản').waitFor()
  expect(await app.bodies(path)).toEqual(Array(3).fill({ documentId: 5016 }))

  await button(page, 'Chuyển văn bản').click()
  await page.getByText(/"documentId":5016/).waitFor()
})

test('people can create a task for the open document', async () => {
  const page = await openDocument('phone', 5011)
  await menuOf(page)
  await button(page, 'Giao nhiệm vụ').click()
  const given = JSON.parse(await page.getByRole('status').last().innerText())
  expect(given).toMatchObject({ documentId: 5011, documentInStaffId: 0, isSelect: true, creatorIdVof2: 1001 })
  expect(given.sourceName).toBe(`${given.code}/--/${given.title}`)
})
