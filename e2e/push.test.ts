import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { fingersOn } from './support/fingersOn.ts'
import { placeOf } from './support/placeOf.ts'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'

/** Plain pages replace the screens of other areas. They show the arguments with which they were opened. */
const app = await startApp({ path: 'dev/tryout.html?standIns=/taskDetail' })

type Place = [x: number, y: number]

const banner = (page: Page) => page.getByRole('button', { name: 'Nhiệm vụ mới' })
const mission = (page: Page) => page.getByText('{"id":7,"indexTabSelected":1}')

/** The message as people see it before they sign in. */
const hint = (page: Page) => page.getByRole('button', { name: 'Vui lòng đăng nhập để xem' })

const assign = (receiver_id: number, title = 'Nhiệm vụ mới') => {
  const message = { feature_id: 'mission_leader_assignment', mission_id: 7, receiver_id }
  const texts = { title, content: 'Rà soát hạn mức tín dụng quý I' }
  return app.push({ body: JSON.stringify({ ...message, ...texts }) })
}

test('a tapped message opens its mission, on the tablet in a dialog', async () => {
  for (const size of ['phone', 'tablet'] as const) {
    const page = await app.open({ as: 'anna.b', size })
    await assign(1001)
    await banner(page).waitFor()
    await expectAccessible(page)
    // The message must not cover the title, search and tabs of a phone.
    if (size === 'phone') expect((await banner(page).boundingBox())?.y).toBeGreaterThan(110)
    await banner(page).dblclick()
    await mission(page).waitFor()
    expect(await page.getByRole('dialog').count()).toBe(size === 'tablet' ? 1 : 0)
    await expectAccessible(page)
    await page.context().close()
  }
})

test.each(['phone', 'tablet'] as const)(
  'on the %s a message can be swiped away, which does not open it',
  async (size) => {
    const page = await app.open({ as: 'anna.b', size })
    const fingers = await fingersOn(page)
    const swipes = {
      touch: (from: Place, to: Place) => fingers([from], [to]),
      async mouse([x, y]: Place, to: Place) {
        await page.mouse.move(x, y)
        await page.mouse.down()
        await page.mouse.move(...to, { steps: 4 })
        await page.mouse.up()
      },
    }
    for (const swipe of Object.values(swipes)) {
      await assign(1001)
      const [x, y] = (await placeOf(banner(page))).middle
      await swipe([x, y], [x + 25, y])
      expect((await placeOf(banner(page))).middle).toEqual([x, y])
      await swipe([x, y], [x + 80, y])
      await banner(page).waitFor({ state: 'detached' })
      expect(await mission(page).count()).toBe(0)
    }
  },
)

test('a message tapped without a connection says so, and opens later', async () => {
  const page = await app.open({ as: 'anna.b' })
  await assign(1001)
  await banner(page).waitFor()
  await page.context().setOffline(true)
  await banner(page).click()
  await page.getByText('Chưa mở được thông báo').waitFor()
  await page.context().setOffline(false)
  await banner(page).click()
  await mission(page).waitFor()
  app.errors.splice(0)
})

test('a message about a document appears again if its page fails to load', async () => {
  const page = await app.open({ as: 'anna.b', path: '' })
  const about = { feature_id: 'chuyen_van_ban', text_id: 5021, receiver_id: 1001, title: 'Văn bản mới' }
  await app.push({ body: JSON.stringify(about) })
  const message = page.getByRole('button', { name: 'Văn bản mới' })
  await page.route('**/DocumentDetailScreen-*.js', (route) => route.abort())
  await message.click()
  await page.getByRole('dialog').getByRole('button').click()
  expect(app.errors.splice(0)).toEqual([expect.stringContaining('Failed to fetch')])
  await page.unroute('**/DocumentDetailScreen-*.js')
  await message.click()
  await page.getByRole('heading', { name: /^5021/ }).waitFor()
})

test('a message tapped before the sign-in opens for its receiver only', async () => {
  const page = await app.open()
  await page.getByPlaceholder('Mật khẩu').waitFor()
  await assign(1001)
  await hint(page).click()
  await expect.poll(() => hint(page).count()).toBe(0)
  await signIn(page, 'thuy.vu')
  await page.getByRole('button', { name: 'Trang chủ' }).click()
  await page.getByRole('button', { name: 'Thông tin cá nhân' }).click()
  expect(await mission(page).count()).toBe(0)
  await page.getByRole('button', { name: 'Đăng xuất' }).click()
  await page.getByRole('button', { name: 'Có', exact: true }).click()
  await signIn(page, 'anna.b')
  await mission(page).waitFor()
})

test('a message tapped when the session has expired opens after the new sign-in', async () => {
  const page = await app.open()
  await app.replies({ path: 'document/v1.0/search', status: 401 })
  await signIn(page, 'anna.b')
  const expired = page.getByRole('dialog')
  await expired.waitFor()
  expect(app.errors.splice(0)).toEqual([expect.stringContaining('401')])
  await assign(1001)
  await hint(page).click()
  await expired.getByRole('button', { name: 'Đồng ý' }).click()
  await signIn(page, 'anna.b')
  await mission(page).waitFor()
})

test('a message that nobody has opened still waits when the session has expired', async () => {
  const page = await app.open({ as: 'anna.b' })
  await button(page, 'Trang chủ').click()
  await assign(1001)
  await banner(page).waitFor()
  await app.replies({ path: 'sys/v1.0/parameters/find-by-codes', status: 401 })
  await button(page, 'Khác').click()
  const expired = page.getByRole('dialog')
  await expired.waitFor()
  await hint(page).waitFor()
  await expectAccessible(page)
  await expired.getByRole('button', { name: 'Đồng ý' }).click()
  await page.getByPlaceholder('Mật khẩu').waitFor()
  expect(await hint(page).count()).toBe(1)
  await signIn(page, 'anna.b')
  await banner(page).waitFor()
  expect(app.errors.splice(0)).toEqual([expect.stringContaining('401')])
})

test.each(['phone', 'tablet'] as const)(
  'messages that come together to a %s keep their order, and only their receiver reads them',
  async (size) => {
    const page = await app.open({ size, path: '' })
    await page.getByText('Phiên bản').waitFor()
    await page.route('**/handleRemoteMessage-*.js', async (route) => {
      await page.waitForTimeout(1000)
      await route.continue()
    })
    for (const title of ['A', 'B', 'C', 'D']) await assign(title === 'B' ? 1002 : 1001, title)
    await hint(page).first().waitFor()
    await expect.poll(() => hint(page).count()).toBe(1)
    await expectAccessible(page)
    await signIn(page, 'anna.b')
    const titles = page.locator('[data-toast] strong')
    await expect.poll(() => titles.allInnerTexts()).toEqual(['D', 'C', 'A'])
    expect(await hint(page).count()).toBe(0)
  },
)
