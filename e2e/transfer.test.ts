import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { openTransfer, pick } from './support/openTransfer.ts'
import { placeOf } from './support/placeOf.ts'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00', as: 'thuy.vu' })

const sizes = ['phone', 'tablet'] as const

const check = 'document/v1.0/check-transferred'
const transfer = 'document/v1.0/transfer'

/** The button at the foot of the form. */
const sendButton = (page: Page) => button(page, 'Chuyển văn bản').last()

test.each(sizes)('on a %s a document goes to a person once', async (size) => {
  const page = await app.open({ size })
  await openTransfer(page, 5008)
  expect(await sendButton(page).isDisabled()).toBe(true)
  await expectAccessible(page)

  await page.getByPlaceholder('Nhập nội dung').fill('Xem giúp')
  await pick(page, 'Nhập tên người nhận', 'hung.dinh')
  await page.getByText('Đinh Quang Hùng (hung.dinh)').waitFor()
  await expectAccessible(page)
  // If the same person is suggested again, the suggestion covers the button that removes the person. A double tap on
  // the suggestion must not reach that button.
  const { middle } = await placeOf(button(page, /^Bỏ Đinh/))
  await page.getByPlaceholder('Nhập tên người nhận').click()
  await placeOf(page.getByRole('option'))
  for (let tap = 0; tap < 2; tap++) await page.touchscreen.tap(...middle)
  await sendButton(page).dblclick()
  await button(page, 'Tiếp tục').waitFor()
  const body = {
    content: 'Xem giúp',
    documentId: 5008,
    forceSubmit: null,
    individuals: [{ employeeId: 1005 }],
    organizations: [],
    excludes: [],
  }
  expect(await app.bodies(check)).toEqual([body])
  await expectAccessible(page)
  await button(page, 'Tiếp tục').dblclick()
  await expect.poll(() => toastsOf(page)).toEqual(['Đã chuyển văn bản'])
  expect(await app.bodies(transfer)).toEqual([{ ...body, forceSubmit: true }])
  await button(page, 'Đang chuyển').waitFor()
  await expectAccessible(page)
  await button(page, 'Chuyển văn bản').waitFor()
})

test('people decide whether earlier receivers get a document again, and a refused form stays as it was', async () => {
  const page = await app.open()
  await openTransfer(page, 5001)
  const question = page.getByRole('dialog', { name: 'Chuyển văn bản' })
  await page.getByPlaceholder('Nhập nội dung').fill('Xem giúp')
  await page.goBack()
  await button(page, 'Ở lại').click()
  await button(page, 'Chọn nhóm nhận văn bản').click()
  await page.getByRole('checkbox', { name: 'Ban chỉ đạo chuyển đổi số' }).click()
  await button(page, 'Xác nhận').click()
  await page.getByText('Ban chỉ đạo chuyển đổi số (25)').waitFor()

  await app.replies({ path: check, status: 500 })
  await sendButton(page).click()
  await expect.poll(() => toastsOf(page)).toEqual(['Chuyển văn bản không thành công'])
  const locked = { errorCode: '001', message: 'Văn bản đang bị khóa', data: null }
  await app.replies({ path: check, status: 400, reply: locked })
  await sendButton(page).click()
  await told(page, 'Văn bản đang bị khóa')
  expect(await question.count()).toBe(0)

  await app.replies({ path: check, delay: 3000 })
  await sendButton(page).click()
  await page.goBack()
  await question.waitFor()
  expect(await question.count()).toBe(1)
  await expectAccessible(page)
  await page.touchscreen.tap(195, 100)
  await question.getByRole('radio', { name: 'Chỉ những người chưa nhận' }).click()
  await app.replies({ path: transfer, reply: { errorCode: '001', message: 'Đang khóa sổ', data: null } })
  await button(page, 'Tiếp tục').click()
  await told(page, 'Đang khóa sổ')
  expect(await app.requests('document/v1.0/group/transferring')).toEqual([])
  expect(await page.getByPlaceholder('Nhập nội dung').inputValue()).toBe('Xem giúp')
  await page.getByText('Ban chỉ đạo chuyển đổi số (25)').waitFor()
  await expectAccessible(page)

  await app.replies({ path: transfer, status: 504, reply: '<html>' })
  await sendButton(page).click()
  expect(await question.getByRole('radio', { name: 'Tất cả người nhận đã chọn' }).isChecked()).toBe(true)
  await button(page, 'Tiếp tục').click()
  await expect.poll(() => toastsOf(page)).toContainEqual(expect.stringMatching(/^Không có phản hồi/))

  // It is unclear who has received the document, but nobody has received the new comment. So all receivers are
  // preselected.
  await page.getByPlaceholder('Nhập nội dung').fill('Xem gấp')
  await sendButton(page).click()
  expect(await question.getByRole('radio', { name: 'Tất cả người nhận đã chọn' }).isChecked()).toBe(true)
  await button(page, 'Hủy').click()
  await page.getByPlaceholder('Nhập nội dung').fill('Xem giúp')
  await sendButton(page).click()
  expect(await question.getByRole('radio', { name: 'Chỉ những người chưa nhận' }).isChecked()).toBe(true)
  await button(page, 'Tiếp tục').click()
  await told(page, 'Đã chuyển văn bản đến những người chưa nhận')
  expect(await app.bodies(check)).toHaveLength(6)
  const excludes = [{ groupId: 901, documentGroupType: 1, documentGroupScope: 0, memberExcludes: [] }]
  const sent = { documentId: 5001, forceSubmit: false, excludes }
  expect(await app.bodies(transfer)).toMatchObject([sent, { ...sent, forceSubmit: true }, sent])
  app.errors.splice(0)
})

test('if the only receiver has the document already, they get it again, or nobody does', async () => {
  const page = await app.open()
  for (const isAgain of [false, true]) {
    await openTransfer(page, 5008)
    await pick(page, 'Nhập tên người nhận', 'hung.dinh')
    await sendButton(page).click()
    const question = page.getByRole('dialog', { name: 'Chuyển văn bản' })
    await question.getByText(isAgain ? /muốn chuyển lại\?$/ : /có chắc chắn/).waitFor()
    expect(await question.getByRole('radio').count()).toBe(0)
    await expectAccessible(page)
    await button(page, 'Tiếp tục').click()
    await expect.poll(() => app.bodies(transfer)).toHaveLength(isAgain ? 2 : 1)
    await button(page, 'Đang chuyển').waitFor()
    await page.goBack()
  }
  expect(await app.bodies(transfer)).toMatchObject([{ forceSubmit: true }, { forceSubmit: true }])
})

test("the sender finds the document among the sent ones, and the receiver gets none of the sender's suggestions", async () => {
  const page = await app.open()
  await openTransfer(page, 5008)
  await pick(page, 'Nhập tên người nhận', 'hung.dinh')
  await sendButton(page).click()
  // The answer gets lost. Nobody had the document before, so the application finds out that this has worked.
  await app.loseAnswer(transfer)
  await button(page, 'Tiếp tục').click()
  await button(page, 'Đang chuyển').waitFor()
  expect(await app.requests(transfer)).toHaveLength(1)
  app.errors.splice(0)
  await page.goBack()
  await button(page, /^Đã chuyển/).click()
  const first = page.getByRole('listitem').first()
  await expect.poll(() => first.innerText()).toContain('5008 - ')
  await expectAccessible(page)

  await button(page, 'Trang chủ').click()
  await button(page, 'Thông tin cá nhân').click()
  await button(page, 'Đăng xuất').click()
  await button(page, 'Có').click()
  await signIn(page, 'hung.dinh')
  await page.getByPlaceholder('Mật khẩu').waitFor({ state: 'detached' })
  await openTransfer(page, 5008)
  await page.getByPlaceholder('Nhập tên người nhận').click()
  await expectAccessible(page)
  expect(await page.getByRole('option').count()).toBe(0)
})
