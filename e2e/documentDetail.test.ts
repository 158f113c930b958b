import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { animationsEnd } from './support/animationsEnd.ts'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { resizeTo } from './support/resizeTo.ts'
import { rowOf } from './support/rowOf.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf } from './support/toastsOf.ts'

/** A plain heading replaces the actions at the bottom of a document. */
const app = await startApp({
  now: '2026-03-10T06:30+07:00',
  path: 'dev/tryout.html?standIns=document/actions',
})

const sizes = ['phone', 'tablet'] as const
type Size = (typeof sizes)[number]

const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name })
/** The innermost section with this title. */
const sectionOf = (page: Page, title: string | RegExp) =>
  page
    .locator('section')
    .filter({ has: heading(page, title) })
    .last()
const actions = (page: Page) => heading(page, 'document/actions')
const refusal = { errorCode: '001', message: 'Từ chối', data: null }
/** Waits for this number of errors in the console. Each refusal writes one. */
const expectErrors = (count: number) =>
  expect
    .poll(() => app.errors.length)
    .toBe(count)
    .then(() => app.errors.splice(0))

async function openList(size: Size, userName = 'thuy.vu') {
  const page = await app.open({ size, as: userName })
  await button(page, /Văn bản$/).click()
  await page.getByRole('listitem').first().waitFor()
  return page
}

async function openDocument(page: Page, documentId: number) {
  await rowOf(page, documentId).click()
  await heading(page, new RegExp(`^${documentId} - `)).waitFor()
}

test.each(sizes)(
  'on a %s a document is loaded once, and appears without waiting for pictures',
  async (size) => {
    await app.replies({ path: 'file/v1.0/find-profile-images', delay: 3000, times: 2 })
    const page = await openList(size)
    // On the tablet this is the first document, which is open already.
    if (size === 'phone') await openDocument(page, 5001)
    else await heading(page, /^5001 - /).waitFor()
    expect(await app.bodies('document/v1.0/detail/info')).toEqual([
      { documentId: 5001, staffIdVof2: 1002, reportId: null },
    ])
    expect(await app.bodies('document/v1.0/detail/files')).toEqual([
      { documentId: 5001, staffIdVof2: 1002, reportId: null },
    ])
    expect(await app.bodies('document/v1.0/detail/comments')).toEqual([
      { documentId: 5001, staffIdVof2: 1002 },
    ])

    // The five steps have the levels none, 1, none, 1 and 2. Steps of one level form a group.
    await heading(page, 'Phê duyệt, ký (5)').waitFor()
    const entries = await sectionOf(page, 'Phê duyệt, ký (5)').getByRole('listitem').allInnerTexts()
    const names = ['Mạc Thanh Tùng', 'Dương Bảo Hà', 'Đinh Quang Hùng', 'Đỗ Lan Phương', 'Hoàng Nhật Minh']
    expect(entries.map((text) => [text.split('\n')[0], names.filter((name) => text.includes(name))])).toEqual(
      [
        ['1', names.slice(0, 1)],
        ['2', names.slice(1, 2)],
        ['3', names.slice(2, 4)],
        ['4', names.slice(4)],
      ],
    )
    expect(entries[2]).toContain('Ý kiến được ẩn')

    await button(page, 'Phê duyệt, ký (5)').click()
    await page.locator('img[src^="data:image"]').first().waitFor()
    expect(await button(page, 'Phê duyệt, ký (5)').getAttribute('aria-expanded')).toBe('false')
    expect((await app.bodies('file/v1.0/find-profile-images')).at(-1)).toEqual({
      userIds: [1003, 1006, 1005, 70_001, 1008, 1007, 1003, 1004, 1001],
    })
    expect(await page.getByText('Tệp đính kèm (6)').count()).toBe(1)
    expect(await sectionOf(page, 'Tệp đính kèm').getByRole('button', { name: / MB$/ }).count()).toBe(3)
    await expectAccessible(page)
  },
)

test('a refused part says so in its place, and can be loaded again', async () => {
  const page = await openList('phone')
  await app.replies({ path: 'document/v1.0/detail/info', reply: refusal })
  await rowOf(page, 5001).click()
  await button(page, 'Thử lại').waitFor()
  await heading(page, 'Phê duyệt, ký (5)').waitFor()
  expect(await page.getByText('N/A').count()).toBe(0)
  expect(await actions(page).count()).toBe(0)
  expect(await button(page, 'Nơi nhận, căn cứ').count()).toBe(0)
  await expectAccessible(page)
  await button(page, 'Thử lại').click()
  await heading(page, /^5001 - /).waitFor()
  await actions(page).waitFor()

  await page.goBack()
  await app.replies({ path: 'document/v1.0/detail/files', reply: refusal })
  await openDocument(page, 5001)
  await sectionOf(page, 'Tệp đính kèm').getByText('Không tải được dữ liệu.').waitFor()
  await expectAccessible(page)

  // Offline nothing loads. When the connection is back, all parts load, even hidden ones.
  await page.context().setOffline(true)
  await button(page, 'Nơi nhận, căn cứ').click()
  await heading(page, 'Người nhận văn bản (–)').waitFor()
  await expectErrors(7)
  await page.context().setOffline(false)
  await heading(page, 'Người nhận văn bản (57)').waitFor()
  await page.goBack()
  await heading(page, 'Tệp đính kèm (6)').waitFor()
})

test('a document that people may not read says so only once', async () => {
  const page = await openList('phone')
  const paths = ['info', 'files', 'comments'].map((part) => `document/v1.0/detail/${part}`)
  const withdrawn = { errorCode: '1234', message: 'Văn bản đã bị thu hồi', data: null }
  for (const path of paths) await app.replies({ path, reply: withdrawn })
  await rowOf(page, 5001).click()
  await page.getByText('Văn bản đã bị thu hồi').waitFor()
  await expectAccessible(page)
  expect(await button(page, 'Thử lại').count()).toBe(0)
  app.errors.splice(0)
})

test('a document that people may no longer read doesn’t appear again while it reloads', async () => {
  const page = await openList('tablet')
  const path = 'document/v1.0/detail/info'
  const withdrawn = { path, reply: { errorCode: '1234', message: 'Văn bản đã bị thu hồi', data: null } }
  await heading(page, /^5001 - /).waitFor()
  await app.replies(withdrawn)
  await rowOf(page, 5001).click()
  await page.getByText('Văn bản đã bị thu hồi').waitFor()
  await app.replies({ ...withdrawn, delay: 5000 })
  await rowOf(page, 5001).click()
  await expect.poll(() => app.requests(path)).toHaveLength(3)
  expect(await page.getByText('Văn bản đã bị thu hồi').count()).toBe(1)
  expect(await heading(page, /^5001 - /).count()).toBe(0)
  expect(await toastsOf(page)).toEqual([])
  app.errors.splice(0)
})

test('people can copy numbers and titles, and missing facts are left out', async () => {
  const page = await openList('phone')
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await openDocument(page, 5001)
  await button(page, 'Sao chép mã trình ký').click()
  await page.getByText('Đã sao chép').waitFor()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('1234')

  await page.goBack()
  await openDocument(page, 5003)
  expect(await button(page, 'Sao chép mã trình ký').count()).toBe(0)
  await heading(page, 'Tệp đính kèm (0)').waitFor()
  expect(await sectionOf(page, 'Tệp đính kèm').getByRole('button').count()).toBe(0)
  expect(await heading(page, /^(Ý kiến|Phê duyệt|Kiểm soát)/).count()).toBe(0)
  await expectAccessible(page)
  await button(page, 'Xem thêm').first().click()
  const facts = page.getByRole('dialog')
  const factOf = (label: string) =>
    facts
      .locator('dl > div')
      .filter({ has: page.getByText(label, { exact: true }) })
      .locator('dd')
      .innerText()
  expect(await factOf('Mã trình ký')).toBe('N/A')
  expect(await factOf('Người gửi')).toBe('')
  await expectAccessible(page)

  await page.goBack()
  await button(page, 'Nơi nhận, căn cứ').click()
  await heading(page, 'Văn bản căn cứ (0)').waitFor()
  await expect.poll(() => button(page, / \(0\)$/).count()).toBe(0)
})

test('below a document there are only the actions that are allowed', async () => {
  const page = await openList('phone')
  await openDocument(page, 5004)
  await button(page, 'Nơi nhận, căn cứ').waitFor()
  expect(await actions(page).count()).toBe(0)
  await page.goBack()
  await app.replies({ path: 'document/v1.0/detail/info', delay: 4000 })
  await rowOf(page, 5002).click()
  await heading(page, 'Tệp đính kèm').waitFor()
  expect(await actions(page).count()).toBe(0)
  await actions(page).waitFor()

  await page.goBack()
  await button(page, /^Cho ý kiến ban hành/).click()
  await openDocument(page, 5007)
  const notice = page.getByRole('complementary')
  await notice.getByText('Ý kiến ban hành của Hoàng Nhật Minh').waitFor()
  const folded = (await notice.boundingBox())?.height ?? 0
  await expectAccessible(page)
  await notice.getByRole('button', { name: 'Xem thêm' }).click()
  expect((await notice.boundingBox())?.height).toBeGreaterThan(folded + 60)
  await expectAccessible(page)

  // A foldable phone that is opened has the layout of a tablet. The page keeps its back button.
  await resizeTo(page, 'tablet')
  await page.getByRole('main').getByRole('button', { name: 'Quay lại' }).click()
  await page.getByRole('region', { name: 'Danh sách văn bản' }).waitFor()
})

test('after a document the list is as it was, without another request', async () => {
  const page = await openList('phone')
  const row = page.locator('[aria-posinset="9"]')
  await row.scrollIntoViewIfNeeded()
  const before = await row.boundingBox()
  await row.getByRole('button').first().click()
  // Without this section, the page is too short to scroll.
  await heading(page, /^Phê duyệt, ký/).waitFor()
  const more = button(page, 'Nơi nhận, căn cứ')
  const widthOf = async () => (await more.boundingBox())?.width ?? 0
  await animationsEnd(page)
  const wide = await widthOf()
  await page.mouse.move(200, 400)
  // Scroll again if nothing has changed, because sections that load late move the page, too.
  const widthAfter = (distance: number) =>
    expect.poll(async () => {
      await page.mouse.wheel(0, distance)
      return widthOf()
    })
  await widthAfter(100).toBe(48)
  await widthAfter(-50).toBe(wide)
  const searches = (await app.requests('document/v1.0/search')).length
  await more.click()
  await heading(page, 'Nơi nhận, căn cứ').waitFor()
  await page.goBack()
  await heading(page, 'Chi tiết văn bản').waitFor()
  await page.goBack()
  await expect.poll(() => row.boundingBox()).toEqual(before)
  expect(await app.requests('document/v1.0/search')).toHaveLength(searches)
})

test('on a tablet no other document than the chosen one ever appears', async () => {
  await app.replies({ path: 'document/v1.0/detail/info', delay: 3000, times: 2 })
  const page = await openList('tablet')
  await rowOf(page, 5008).click()
  await rowOf(page, 5002).click()
  const shown = page.getByRole('region', { name: 'Chi tiết văn bản' }).getByRole('heading').first()
  await expect.poll(() => shown.innerText()).toMatch(/^5002 - /)
  await page.waitForTimeout(3500)
  expect(await shown.innerText()).toMatch(/^5002 - /)

  // For transferred documents, the request names no owner of a mailbox.
  await button(page, /^Đã chuyển/).click()
  await expect
    .poll(async () => (await app.bodies('document/v1.0/detail/info')).at(-1))
    .toMatchObject({ staffIdVof2: 0 })
  await page.getByText('Người ký ban hành').waitFor()
  expect(await page.getByText('Ngày nhận').count()).toBe(0)
})

test('a document whose file was read is no longer unread, and stays as it is', async () => {
  const page = await openList('tablet')
  await heading(page, /^5001 - /).waitFor()
  const unread = rowOf(page, 5001).locator('[data-unread]')
  expect(await unread.count()).toBe(1)
  await button(page, /^Quyết định ban hành/).click()
  await page.getByText('Trang 1/1').waitFor()
  expect(await app.bodies('document/v1.0/detail/info')).toHaveLength(1)
  await button(page, 'Quay lại').last().click()
  await expect.poll(() => unread.count()).toBe(0)
})

test.each(sizes)('on a %s one sees where a document came from and where it went', async (size) => {
  const page = await openList(size)
  await openDocument(page, 5001)
  await button(page, 'Nơi nhận, căn cứ').click()
  const receivers = sectionOf(page, 'Người nhận văn bản (57)')
  await receivers.waitFor()
  const rowsOf = (section: typeof receivers) => section.getByRole('listitem')
  expect(await app.requests('document/v1.0/transferred-org')).toMatchObject([
    { query: { sort: 'receiveDate,asc', Sort: 'documentInStaffId,asc', page: '0', size: '10' } },
  ])
  await button(page, 'Người nhận văn bản (57)').click()
  await expect.poll(() => rowsOf(receivers).count()).toBe(10)
  await expectAccessible(page)

  const path = 'document/v1.0/get-list-document-receiver'
  const pagesAsked = async () => (await app.requests(path)).map(({ query }) => query.page)
  await app.replies({ path, status: 500 })
  await receivers.getByRole('button', { name: 'Xem thêm' }).dblclick()
  await receivers.getByRole('button', { name: 'Thử lại' }).waitFor()
  expect(await rowsOf(receivers).count()).toBe(10)
  expect(await pagesAsked()).toEqual(['0', '1'])
  await expectErrors(1)
  await receivers.getByRole('button', { name: 'Thử lại' }).click()
  for (const count of [20, 30, 40, 50, 57]) {
    await expect.poll(() => rowsOf(receivers).count()).toBe(count)
    if (count < 57) await receivers.getByRole('button', { name: 'Xem thêm' }).click()
  }
  expect(await receivers.getByRole('button', { name: 'Xem thêm' }).count()).toBe(0)
  expect(await pagesAsked()).toEqual(['0', '1', '1', '2', '3', '4', '5'])
  await button(page, 'Người nhận văn bản (57)').click()

  await button(page, 'Nhóm nhận văn bản (4)').click()
  await button(page, /chuyển đổi số \(25\)/).click()
  const group = sectionOf(page, /chuyển đổi số/)
  for (const count of [10, 20, 25]) {
    await expect.poll(() => rowsOf(group).count()).toBe(count)
    if (count < 25) await group.getByRole('button', { name: 'Xem thêm' }).click()
  }
  expect(await app.requests('document/v1.0/group/transferred-members')).toMatchObject(
    ['1', '2'].map((page) => ({ query: { page }, body: { groupId: 901, documentId: 5001 } })),
  )
  await expectAccessible(page)

  await button(page, 'Văn bản căn cứ (3)').click()
  await button(page, /5033 - /).click()
  await page.getByText('Nơi gửi').waitFor()
  expect(await app.bodies('document/v1.0/detail/info/ref')).toEqual([
    { documentId: 5033, referringDocumentId: 5001 },
  ])
  expect(await page.locator('dl').last().locator('dt').count()).toBe(8)
  await expectAccessible(page)
  await page.goBack()
  await app.replies({ path: 'document/v1.0/detail/info/ref', reply: refusal })
  await button(page, /5031 - /).click()
  await button(page, 'Thử lại').waitFor()
  await page.goBack()
  await expectErrors(1)
  await expect.poll(() => rowsOf(group).count()).toBe(25)
  expect(await button(page, 'Người nhận văn bản (57)').getAttribute('aria-expanded')).toBe('false')
})

test.each(sizes)('on a %s readers of a report see no more than was sent to them', async (size) => {
  const page = await app.open({ size, path: 'dev/tryout.html' })
  await button(page, 'quan.trinh').click()
  await button(page, 'Report 88').click()
  await page.getByRole('button', { name: /hóa đơn điện tử/ }).click()
  await heading(page, /^5005 - /).waitFor()
  expect(await app.bodies('document/v1.0/detail/info')).toEqual([
    { documentId: 5005, staffIdVof2: 0, reportId: 88 },
  ])
  expect(await app.bodies('document/v1.0/detail/files')).toEqual([
    { documentId: 5005, staffIdVof2: 1003, reportId: 88 },
  ])
  await expectAccessible(page)
  await button(page, 'Xem thêm').first().click()
  await page.getByText('Ý kiến báo cáo').waitFor()
  await page
    .getByRole('definition')
    .filter({ hasText: /^Kính trình Lãnh đạo/ })
    .waitFor()
  await button(page, 'Đóng').last().click()
  await button(page, 'Nơi nhận, căn cứ').click()
  // On a tablet, the document below has headings, too. Those of the dialog are the last three.
  const lists = async () => (await heading(page, / \(\d+\)$/).allInnerTexts()).slice(-3)
  await expect
    .poll(lists)
    .toEqual(['Văn bản căn cứ (1)', 'Người cùng nhận văn bản (3)', 'Đơn vị nhận văn bản (2)'])
})
