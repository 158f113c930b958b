import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { chooseAction } from './support/chooseAction.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { fingersOn } from './support/fingersOn.ts'
import { placeOf } from './support/placeOf.ts'
import { startApp } from './support/startApp.ts'
import { told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T09:00' })

const bodies = (path: string) => app.bodies(`sign/v1.0/${path}`)
const findPeople = (page: Page) => page.getByPlaceholder('Tên, email hoặc tài khoản')

/** Opens an action from the menu of a text, in the given list. */
async function openAction(page: Page, [tab, part, number]: readonly string[], action: string) {
  const isPhone = (page.viewportSize()?.width ?? 0) < 600
  if (isPhone) await button(page, 'Ký điện tử').click()
  await button(page, tab ?? '')
    .first()
    .click()
  await button(page, new RegExp(`^${part}`)).click()
  await page.getByRole('button', { name: new RegExp(`^${number} - `) }).click()
  await chooseAction(page, action)
}

test('the author adds a signer, and keeps the order when the bank refuses it', async () => {
  const page = await app.open({ as: 'thuy.vu' })
  await openAction(page, ['Trình ký', 'Đang xử lý', '9013'], 'Cập nhật người ký')
  const confirm = button(page, 'Xác nhận')
  expect(await confirm.isDisabled()).toBe(true)
  await button(page, 'Thêm người').click()
  await findPeople(page).fill('anna')
  await button(page, /anna.b@/).waitFor()
  await expectAccessible(page)
  await button(page, /anna.b@/).click()
  await expectAccessible(page)
  await app.replies({
    path: 'sign/v1.0/add-signers',
    reply: { errorCode: '4002', message: '', isSecurity: false, data: '{"message":"Danh sách đã thay đổi"}' },
  })
  await confirm.click()
  await told(page, 'Danh sách đã thay đổi')
  await page.getByText('Người ký (4)').waitFor()
  await app.forget()
  await app.loseAnswer('sign/v1.0/add-signers')
  await confirm.dblclick()
  await told(page, 'Đã cập nhật người ký')
  expect(await bodies('add-signers')).toEqual([
    {
      textId: 9013,
      signerGroups: [[{ empVhrId: 1006, textProcessId: 103 }], [{ empVhrId: 1001, textProcessId: null }]],
    },
  ])
})

test.each(['phone', 'tablet held upright'])('signers are dragged side by side on a %s', async (device) => {
  const page = await app.open({ as: 'thuy.vu', size: device === 'phone' ? 'phone' : 'tablet' })
  if (device !== 'phone') {
    await page.setViewportSize({ width: 800, height: 1280 })
    await page.locator('[data-turns]').waitFor()
  }
  await openAction(page, ['Trình ký', 'Đang xử lý', '9014'], 'Cập nhật người ký')
  const dialog = page.getByRole('dialog', { name: 'Cập nhật người ký' })
  const signer = (name: string) => dialog.getByText(name, { exact: true })
  await signer('Mạc Thanh Tùng').waitFor()
  const fingers = await fingersOn(page)
  const drag = async (from: Locator, to: Locator) =>
    fingers([(await placeOf(from)).middle], [(await placeOf(to)).middle], { pressed: 700 })
  const confirm = button(page, 'Xác nhận')
  const group = dialog.getByRole('listitem').filter({ hasText: 'Mạc Thanh Tùng' })

  await drag(signer('Dương Bảo Hà'), signer('Mạc Thanh Tùng'))
  await group.getByText('Dương Bảo Hà').waitFor()
  expect(await confirm.isEnabled()).toBe(true)
  await expectAccessible(page)

  // Scroll to the end first, so that the list can't scroll while the finger drags a signer.
  await signer('Hoàng Nhật Minh').evaluate((last) => void last.scrollIntoView({ block: 'center' }))
  await drag(signer('Đinh Quang Hùng'), signer('Hoàng Nhật Minh'))
  await told(page, 'Không ai ký cùng hoặc ký sau người ký cuối cùng.')
  await dialog.getByRole('heading', { name: 'Nhóm 5' }).waitFor()

  // Moves Dương Bảo Hà back to the former place, with the keyboard.
  await button(page, 'Di chuyển Dương Bảo Hà').focus()
  for (const [key, place] of [
    ['Space', 'Đặt cùng Dương Bảo Hà'],
    ['ArrowDown', 'Đặt trước Đinh Quang Hùng'],
  ] as const) {
    await page.keyboard.press(key)
    await page.getByRole('status').getByText(place).waitFor()
    // After a signer was picked up, the next key works only a moment later.
    await page.evaluate(() => new Promise((resolve) => setTimeout(resolve)))
  }
  await page.keyboard.press('Space')
  await dialog.getByRole('heading', { name: 'Nhóm 6' }).waitFor()
  expect(await confirm.isDisabled()).toBe(true)
})

test('people can ask colleagues to initial a text, and find them as fast as they type', async () => {
  const page = await app.open({ as: 'hung.dinh' })
  await openAction(page, ['Ký duyệt', 'Chờ ký', '9015'], 'Chuyển ký nháy')
  const search = findPeople(page)
  await app.replies({ path: 'search/v1.0/emp-search', delay: 3000 })
  await search.click()
  await search.pressSequentially('ng')
  await expect.poll(() => app.requests('search/v1.0/emp-search')).toHaveLength(1)
  await search.pressSequentially('u')
  await button(page, /nguyen@/)
    .first()
    .waitFor()
  expect(await app.requests('search/v1.0/emp-search')).toMatchObject([
    { body: { keyword: 'ng' } },
    { body: { keyword: 'ngu', orgPaths: null }, query: { page: '0', size: '20' } },
  ])
  await search.fill('anna')
  await page.getByText('Đã có trong danh sách ký').waitFor()
  expect(await button(page, /anna.b@/).isDisabled()).toBe(true)
  await expectAccessible(page)

  const pick = async (name: string) => {
    await search.fill(name)
    await button(page, new RegExp(`${name}@`)).dblclick()
  }
  await pick('quan.trinh')
  for (const name of ['khanh.cao', 'minh.hoang', 'phuong.do']) {
    await button(page, 'Thêm người').click()
    await pick(name)
  }
  await page.getByRole('dialog').getByRole('button', { name: 'Đóng' }).click()
  await button(page, 'Ở lại').click()
  await page.getByPlaceholder('Nhập ý kiến').fill('Nhờ các đồng chí ký nháy')
  await expectAccessible(page)
  await page.goBack()
  await button(page, 'Ở lại').click()
  await button(page, 'Bỏ Cao Gia Khánh').dblclick()
  await app.loseAnswer('sign/v1.0/transfer-user-sign')
  await button(page, 'Xác nhận').dblclick()
  await told(page, 'Đã chuyển ký nháy.')
  expect(await bodies('transfer-user-sign')).toMatchObject([
    {
      textId: 9015,
      comment: 'Nhờ các đồng chí ký nháy',
      userInfos: [{ staffId: 1003 }, { staffId: 1007 }, { staffId: 1008 }],
    },
  ])

  await chooseAction(page, 'Chuyển ký nháy')
  const recent = page.getByRole('dialog').getByRole('listitem')
  await expect.poll(() => recent.count()).toBe(3)
  expect((await recent.allTextContents()).map((text) => text.split(' (')[0])).toEqual([
    'Đỗ Lan Phương',
    'Hoàng Nhật Minh',
    'Cao Gia Khánh',
  ])
})

test('people who answer a question about a text and initial it see the right name for each', async () => {
  const leader = await app.open({ as: 'hung.dinh' })
  await openAction(leader, ['Ký duyệt', 'Chờ ký', '9021'], 'Chuyển ký nháy')
  await findPeople(leader).fill('tung.mac')
  await button(leader, /tung.mac@/).click()
  await button(leader, 'Xác nhận').click()
  await told(leader, 'Đã chuyển ký nháy.')

  const page = await app.open({ as: 'tung.mac' })
  const [answer, initial] = [button(page, 'Cho ý kiến'), button(page, 'Ký nháy').last()]
  const openText = () => page.getByRole('button', { name: /^9021 - / }).click()
  await button(page, 'Ký điện tử').click()
  await button(page, /^Chờ cho ý kiến/).click()
  await openText()
  await answer.waitFor()
  await page.goBack()
  await button(page, 'Ký nháy').click()
  await openText()
  await initial.click()
  await page.getByLabel('Đồng ý', { exact: true }).check()
  await initial.click()
  await told(page, 'Đã ký thành công')
  await answer.click()
  await page.getByRole('dialog').getByRole('textbox').first().fill('Đồng ý')
  await button(page, 'Xác nhận').click()
  await told(page, 'Đã gửi ý kiến')
  await answer.waitFor({ state: 'detached' })
})
