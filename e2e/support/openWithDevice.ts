import { expect } from 'vitest'
import { button } from './button.ts'
import { signIn } from './signIn.ts'
import type { startApp } from './startApp.ts'

interface Device {
  readonly size?: 'phone' | 'tablet'
  /** Whether the person switches on the sign-in by finger. */
  readonly hasBiometricSignIn?: boolean
  /** By default, the device has a finger sensor and the component of Viettel Cloud CA. These values change that. */
  readonly traits?: object
}

/** Opens a page on a device that can sign, with this person signed in. */
export async function openWithDevice(
  app: Awaited<ReturnType<typeof startApp>>,
  userName: string,
  { size = 'phone', hasBiometricSignIn = false, traits }: Device = {},
) {
  const page = await app.open({ size })
  const device = { enrolledBiometrics: ['strong'], viettelDeviceId: 'VT-1', ...traits }
  await page.addInitScript((practiceDevice) => Object.assign(window, { practiceDevice }), device)
  await page.reload()
  await signIn(page, userName)
  const offer = page.getByRole('dialog', { name: 'Thiết lập đăng nhập nhanh' })
  await offer.waitFor()
  if (hasBiometricSignIn) {
    await offer.getByRole('switch').click()
    await expect.poll(() => offer.getByRole('switch').isChecked()).toBe(true)
  }
  await button(page, 'Đóng').last().click()
  return page
}
