import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { animationsEnd } from './support/animationsEnd.ts'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { fingersOn } from './support/fingersOn.ts'
import { openTryOut } from './support/openTryOut.ts'
import { placeOf } from './support/placeOf.ts'
import { resizeTo } from './support/resizeTo.ts'
import { rowOf } from './support/rowOf.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00', path: 'dev/tryout.html' })
const [info, download] = ['file/v2.0/download-info', 'file/v2.0/download']
const mainFile = 'Quy chế quản lý văn bản.pdf'

const open = (page: Page, name: string) => page.getByRole('button', { name }).last().click()
const isOpen = (page: Page, name: string) => page.getByRole('heading', { name, level: 1 }).waitFor()
const back = (page: Page) => button(page, 'Quay lại').last().click()
const showsPage = (page: Page, text: string) => page.getByText(text, { exact: true }).last().waitFor()
/** Each failure also writes an error to the console. */
const expectError = (text: string) =>
  expect.poll(() => app.errors.splice(0)).toEqual([expect.stringContaining(text)])

async function openFiles(size?: 'phone' | 'tablet') {
  const page = await openTryOut(app, 'anna.b', size)
  await button(page, 'Files of 5021').click()
  await page.getByText(mainFile).last().waitFor()
  return page
}

// This test comes first, because opening a file marks its document as read.
test('a document counts as read when its first file opens, however people leave the viewer', async () => {
  const page = await app.open({ as: 'anna.b', path: '' })
  await button(page, /Văn bản$/).click()
  const row = page.getByRole('listitem').filter({ hasText: '5021 - ' })
  const unread = row.locator('[data-unread]')
  await unread.waitFor()
  await row.getByRole('button').first().click()
  await page.getByText(mainFile).last().click()
  await isOpen(page, mainFile)
  await page.goBack()
  await page.getByRole('heading', { name: mainFile, level: 1 }).waitFor({ state: 'detached' })
  await page.goBack()
  await row.waitFor()
  expect(await unread.count()).toBe(0)
})

test('a file is downloaded two parts at a time, and only once', async () => {
  const page = await openFiles()
  await app.replies({ path: download, delay: 4000, times: 2 })
  await open(page, mainFile)
  const parts = async () => (await app.bodies<{ part: number }>(download)).map(({ part }) => part)
  await expect.poll(async () => (await parts()).sort()).toEqual([1, 2])
  await expectAccessible(page)
  await isOpen(page, mainFile)
  expect((await parts()).slice(2)).toEqual([3])

  await back(page)
  await open(page, mainFile)
  await isOpen(page, mainFile)
  expect(await app.requests(info)).toHaveLength(1)
  expect(await parts()).toHaveLength(3)
  await expectAccessible(page)
})

test('a damaged file is refused, and downloaded again', async () => {
  const page = await openFiles()
  await open(page, 'Biên bản kiểm kê.pdf')
  await told(page, 'Tệp nhận được bị lỗi. Vui lòng thử lại.')
  await expectError('Download part 2 fail md5')
  await open(page, 'Biên bản kiểm kê.pdf')
  await isOpen(page, 'Biên bản kiểm kê.pdf')
  expect(await app.requests(info)).toHaveLength(2)
})

test("a file waits for the code that displays it, and isn't downloaded twice", async () => {
  // Reload the page, because an earlier test may have opened a file, and loaded this code.
  await (await openFiles()).reload()
  const page = await openFiles()
  const context = page.context()
  const again = () => button(page, 'Thử lại').click()
  const reader = '**/pdf.worker*'
  await context.route(reader, (route) => route.abort())
  await open(page, 'Thông báo lịch họp.pdf')
  await page.getByRole('main').getByText('Không tải được nội dung này.').waitFor()
  await expectAccessible(page)
  await context.unroute(reader)
  await again()
  await showsPage(page, 'Trang 1/1')
  await back(page)

  // A message replaces the missing picture. The page must not look empty.
  const scans = '**/openjpeg*'
  await context.route(scans, (route) => route.abort())
  await open(page, 'Giấy ủy quyền.pdf')
  await page.getByText('Không hiển thị được trang này.').waitFor()
  await expectAccessible(page)
  await expect.poll(() => app.errors.splice(0).join()).toContain('A part of the page is missing')
  await context.unroute(scans)
  await again()
  await page.locator('[data-pages] canvas').waitFor()
  expect(await app.requests(info)).toHaveLength(2)
})

test('a file that was opened before opens offline', async () => {
  const page = await openFiles()
  for (const isOffline of [false, true]) {
    await page.context().setOffline(isOffline)
    await open(page, 'Giấy ủy quyền.pdf')
    await page.locator('[data-pages] canvas').waitFor()
    await back(page)
  }
  // Otherwise the next test would begin offline.
  await page.context().setOffline(false)
})

test("a file that can't be displayed says so, and can be saved", async () => {
  const page = await openFiles()
  await open(page, 'Biên bản thiếu trang.pdf')
  await showsPage(page, 'Trang 1/2')
  const pages = page.locator('[data-pages]')
  await pages.locator('canvas').waitFor()
  await pages.evaluate((pages) => pages.scrollTo(0, pages.scrollHeight))
  await page.getByText('Không hiển thị được trang này.').waitFor()
  await expect.poll(() => app.errors.splice(0)).not.toEqual([])
  // Trying again downloads the file again, because the bank may have an intact one by now.
  await button(page, 'Thử lại').click()
  await expect.poll(() => app.requests(info)).toHaveLength(2)
  await page.getByText('Không hiển thị được trang này.').waitFor()
  await expect.poll(() => app.errors.splice(0)).not.toEqual([])
  await back(page)

  // A message replaces the damaged scan.
  await open(page, 'Bản quét hỏng.pdf')
  await page.getByText('Không hiển thị được trang này.').waitFor()
  await expectError('A picture of the page is damaged')
  await back(page)

  // None of these can be shown: a small file with 100,000 pages, a file that claims to have -1 page, and a picture
  // without its lower half.
  for (const name of ['Trang lặp lại.pdf', 'Số trang sai.pdf', 'Ảnh chụp thiếu.jpg']) {
    await open(page, name)
    await isOpen(page, name)
    await page.getByText('Không hiển thị được tệp này ở đây.').waitFor()
    await back(page)
  }

  await open(page, 'Hợp đồng đã khóa.pdf')
  await page.getByText('Tệp này được khóa bằng một mật khẩu riêng').waitFor()
  await expectAccessible(page)
  const saving = page.waitForEvent('download')
  await button(page, 'Lưu tệp').click()
  expect((await saving).suggestedFilename()).toBe('Hợp đồng đã khóa.pdf')
})

test('a protected file asks for its password until it is right, and stores it nowhere', async () => {
  const page = await openFiles()
  const log: string[] = []
  page.on('console', (message) => log.push(message.text()))
  const wrong = page.getByText('Mật khẩu không đúng')
  const enter = async (password: string) => {
    await page.getByRole('textbox', { name: 'Mật khẩu' }).fill(password)
    await button(page, 'Xác nhận').click()
  }

  await open(page, 'Bảng lương.pdf')
  await page.getByRole('heading', { name: 'Nhập mật khẩu của tệp' }).waitFor()
  expect(await wrong.count()).toBe(0)
  await button(page, 'Hủy').click()
  await told(page, 'Tải file không thành công')

  await open(page, 'Bảng lương.pdf')
  await enter('abc')
  await wrong.waitFor()
  await expectAccessible(page)
  await enter(' orsa2025 ')
  await isOpen(page, 'Bảng lương.pdf')
  const asked = await app.bodies<{ passSecure: string | null }>(info)
  expect(asked.map(({ passSecure }) => passSecure)).toEqual([null, null, 'abc', 'orsa2025'])
  expect(log.join()).not.toContain('orsa2025')
})

test('people learn that the service is busy, but hear nothing of a download that they have left', async () => {
  const page = await openFiles()
  await app.replies({ path: download, status: 429 })
  await open(page, 'a-b.pdf')
  await told(page, 'Máy chủ đang quá tải. Vui lòng thử lại sau ít phút.')
  await expectError('status 429')
  const { length } = await toastsOf(page)

  const progress = page.getByRole('dialog', { name: 'Đang tải xuống' })
  for (const leave of [() => button(page, 'Hủy').click(), () => page.goBack()]) {
    await app.replies({ path: download, delay: 3000 })
    await open(page, 'a_b.pdf')
    await progress.waitFor()
    await leave()
    await progress.waitFor({ state: 'detached' })
  }
  await page.waitForTimeout(3500)
  expect(await page.getByRole('heading', { name: 'a_b.pdf', level: 1 }).count()).toBe(0)
  expect(await toastsOf(page)).toHaveLength(length)

  // Files with nearly the same name have separate copies.
  for (const name of ['a-b.pdf', 'a_b.pdf']) {
    await open(page, name)
    await isOpen(page, name)
    await back(page)
  }
  expect((await app.bodies<{ name: string }>(info)).map(({ name }) => name)).toEqual([
    'a-b.pdf',
    'a_b.pdf',
    'a_b.pdf',
    'a-b.pdf',
    'a_b.pdf',
  ])
})

test('other files are saved, and pictures can be enlarged', async () => {
  const page = await openFiles()
  for (const name of ['Tờ trình.docx', 'Số liệu quý I/2024.xlsx', 'Trang giới thiệu.html']) {
    const saving = page.waitForEvent('download')
    await open(page, name)
    const saved = await saving
    expect(saved.suggestedFilename()).toBe(name.replace('/', '-'))
    expect((await readFile(await saved.path())).length).toBeGreaterThan(50)
  }
  await open(page, 'Trụ sở chính.jpg')
  const picture = page.getByRole('img', { name: 'Trang 1' })
  await picture.waitFor()
  const width = async () => Math.round((await picture.boundingBox())?.width ?? 0)
  const tapTwice = async () => {
    for (let tap = 0; tap < 2; tap++) await page.touchscreen.tap(200, 400)
  }
  expect(await width()).toBe(390)
  // A page that has just opened ignores taps, because they may have been meant for the previous page.
  await animationsEnd(page)
  await tapTwice()
  await expect.poll(width).toBe(1170)
  await tapTwice()
  await expect.poll(width).toBe(390)
  const fingers = await fingersOn(page)
  await fingers(
    [
      [180, 400],
      [220, 400],
    ],
    [
      [140, 400],
      [260, 400],
    ],
  )
  await expect.poll(width).toBeGreaterThan(1000)
})

test('the pages of a file can be turned and found again, and another file begins at its first', async () => {
  const page = await openFiles()
  await open(page, mainFile)
  await showsPage(page, 'Trang 1/12')
  const pages = page.getByRole('region', { name: mainFile }).last()
  // Drawing a page doesn't move the others.
  await pages.evaluate((pages) => pages.scrollTo(0, pages.scrollHeight))
  await page.getByRole('img', { name: 'Trang 12', exact: true }).locator('canvas').waitFor()
  await pages.evaluate((pages) => pages.scrollTo(0, 0))
  await showsPage(page, 'Trang 1/12')
  const fifth = page.getByRole('img', { name: 'Trang 5', exact: true })
  await pages.evaluate((pages) => pages.scrollTo(0, (pages.scrollHeight - pages.clientHeight) * 0.38))
  await showsPage(page, 'Trang 5/12')
  const turn = async () => {
    await button(page, 'Thao tác khác').click()
    await button(page, 'Xoay tài liệu').click()
  }
  const isUpright = async () => {
    const { width = 0, height = 0 } = (await fifth.boundingBox()) ?? {}
    return height > width
  }
  await turn()
  await expect.poll(isUpright).toBe(false)
  await showsPage(page, 'Trang 5/12')
  for (let more = 0; more < 3; more++) await turn()
  await expect.poll(isUpright).toBe(true)
  await showsPage(page, 'Trang 5/12')

  await button(page, 'Danh sách tệp').click()
  await expectAccessible(page)
  await open(page, mainFile)
  await showsPage(page, 'Trang 1/12')
  expect(await pages.evaluate((pages) => pages.scrollTop)).toBe(0)
  await button(page, 'Danh sách tệp').click()
  await open(page, 'Giấy ủy quyền.pdf')
  await showsPage(page, 'Trang 1/1')
  await button(page, 'Danh sách tệp').click()
  await page.locator('[aria-current]', { hasText: 'Giấy ủy quyền.pdf' }).waitFor()
  // Going back first closes the list of files.
  await page.goBack()
  await isOpen(page, 'Giấy ủy quyền.pdf')
})

test('the bank records who opens a file of the council', async () => {
  const page = await openTryOut(app, 'phuong.do')
  await button(page, 'File of a meeting record').click()
  await isOpen(page, 'Biên bản họp.pdf')
  const path = 'calendar/v1.0/administrative-council/history-download-file-meeting-record'
  const log = { meetingRecordId: 125, attachmentId: 1250, platform: 1, type: 0 }
  await expect.poll(() => app.bodies(path)).toEqual([expect.objectContaining(log)])
  expect(await app.requests('file/v2.0/download-info-meeting-record')).toHaveLength(1)
})

test('a picture from a service is loaded once, and checked when it is old', async () => {
  const page = await openTryOut(app, 'anna.b')
  const tags = async () =>
    (await app.requests('public/picture')).map(({ headers }) => headers['if-none-match'] ?? '')
  const show = async () => {
    await button(page, 'Picture, good for 5 s').click()
    await page.getByText('40661 bytes').first().waitFor()
  }
  const storedFiles = () =>
    page.evaluate(async () => {
      const names: string[] = []
      const root = (await navigator.storage.getDirectory()) as unknown as { keys(): AsyncIterable<string> }
      for await (const name of root.keys()) names.push(name)
      return names
    })
  // A gateway's page isn't taken for the picture for long.
  const page200 = {
    contentType: 'text/html',
    headers: { 'Access-Control-Allow-Origin': '*' },
    body: 'Gateway',
  }
  await page.route('**/public/picture*', (route) => route.fulfill(page200), { times: 1 })
  await button(page, 'Picture, good for 5 s').click()
  await page.getByText('7 bytes').waitFor()
  await show()
  await show()
  expect(await tags()).toEqual([''])
  expect(await storedFiles()).toEqual(['pictures'])

  await page.reload()
  await page.waitForTimeout(5000)
  await openTryOut(app, 'anna.b')
  await show()
  expect(await tags()).toEqual(['', '"head-office-1"'])
  await button(page, 'Sign out').click()
  await expect.poll(storedFiles).toEqual([])

  // The next person downloads the file again, because the copies of anna.b's files were deleted.
  await page.reload()
  await openTryOut(app, 'thuy.vu')
  await button(page, 'Files of 5021').click()
  await open(page, mainFile)
  await isOpen(page, mainFile)
  expect(await app.requests(info)).toHaveLength(1)
})

test('before its turn, a text gets its files from another service, and opinions open beside them', async () => {
  const page = await openTryOut(app, 'phuong.do')
  await button(page, 'Text 9002').click()
  await open(page, 'Tờ trình.pdf')
  await isOpen(page, 'Tờ trình.pdf')
  const question = { id: 71, fileType: 1, throwInvalidPass: true, pdfPass: null }
  expect(await app.bodies('file/v1.1/download-info')).toEqual([question])

  await openTryOut(app, 'phuong.do')
  await button(page, 'Text 9001').click()
  await open(page, 'Tờ trình nâng cấp hệ thống.pdf')
  await isOpen(page, 'Tờ trình nâng cấp hệ thống.pdf')
  await button(page, 'Thao tác khác').last().click()
  await button(page, 'Danh sách ý kiến').click()
  const rows = page.getByRole('dialog').getByRole('listitem')
  await expect.poll(() => rows.count()).toBe(6)
  await rows.filter({ hasText: 'Đinh Quang Hùng' }).getByText('Ý kiến được ẩn').waitFor()
  await expectAccessible(page)
  await open(page, 'Ý kiến của phòng.pdf')
  await isOpen(page, 'Ý kiến của phòng.pdf')
})

test('a tablet shows two files side by side', async () => {
  const page = await openFiles('tablet')
  const mode = async (name: string) => {
    await button(page, 'Thao tác khác').last().click()
    await button(page, name).click()
  }
  const tab = button(page, 'Danh sách tệp')
  await open(page, mainFile)
  await isOpen(page, mainFile)
  await tab.waitFor()
  const left = page.getByRole('region', { name: mainFile }).last()
  await showsPage(page, 'Trang 1/12')
  await left.evaluate((pages) => pages.scrollTo(0, pages.scrollHeight / 2))
  await showsPage(page, 'Trang 7/12')
  // A rotated page is larger here, so it is drawn again.
  await button(page, 'Xoay tài liệu').click()
  const stretched = () =>
    left
      .locator('canvas')
      .evaluateAll((pages: HTMLCanvasElement[]) =>
        pages.filter(({ width, clientWidth }) => width !== clientWidth),
      )
  await expect.poll(stretched).toEqual([])
  await mode('Đọc hai tệp')
  await tab.waitFor({ state: 'detached' })
  await open(page, 'Hợp đồng đã khóa.pdf')
  await page.getByText('Tệp này được khóa bằng một mật khẩu riêng').waitFor()
  await button(page, 'Đóng').last().click()
  await open(page, 'Giấy ủy quyền.pdf')
  await isOpen(page, 'Giấy ủy quyền.pdf')
  await isOpen(page, mainFile)
  await expectAccessible(page)

  const divider = page.getByRole('separator')
  const dragTo = async (x: number) => {
    const [from, y] = (await placeOf(divider)).middle
    await page.mouse.move(from, y)
    await page.mouse.down()
    await page.mouse.move(x, y, { steps: 4 })
    await page.mouse.up()
  }
  for (const [x, share] of [
    [1190, '350'],
    [3, '150'],
  ] as const) {
    await dragTo(x)
    expect(await divider.getAttribute('aria-valuenow')).toBe(share)
  }

  await resizeTo(page, 'phone')
  await divider.waitFor({ state: 'detached' })
  await isOpen(page, mainFile)
  await resizeTo(page, 'tablet')
  await isOpen(page, 'Giấy ủy quyền.pdf')

  await mode('Đọc một tệp')
  await expect.poll(() => page.getByRole('heading', { level: 1, name: mainFile }).count()).toBe(0)
  await isOpen(page, 'Giấy ủy quyền.pdf')
  await tab.waitFor()

  // The other file is still at the page where people have left it.
  await mode('Đọc hai tệp')
  await expect.poll(() => left.evaluate((pages) => pages.scrollTop)).toBeGreaterThan(1000)
  await showsPage(page, 'Trang 7/12')
})

test('a text is signed from its files on a tablet, but not before its turn', async () => {
  const page = await app.open({ as: 'phuong.do', size: 'tablet', path: '' })
  const openText = async (textId: number) => {
    await animationsEnd(page)
    await rowOf(page, textId).click()
    await page.getByRole('heading', { name: new RegExp(`^${textId} - `) }).waitFor()
  }
  const openMainFile = async () => {
    await page.locator('[aria-current]', { hasText: '.pdf' }).first().click()
    await page.getByText(/^Trang 1\//).waitFor()
  }
  await openText(9012)
  await openMainFile()
  await back(page)
  await openText(9011)
  await openMainFile()
  await button(page, 'Ký duyệt').last().click()
  await page.getByRole('radio', { name: 'Đồng ý', exact: true }).click()
  await expectAccessible(page)
  await button(page, 'Ký duyệt').last().click()
  await page.getByText(/^Trang 1\//).waitFor({ state: 'detached' })
  await expect.poll(() => page.getByRole('listitem').filter({ hasText: '9011 - ' }).count()).toBe(0)
  await openText(9012)
  await openMainFile()
  expect(await app.requests(info)).toHaveLength(3)
})
