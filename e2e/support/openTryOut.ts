import type { Page } from 'playwright-core'
import { practicePeople } from '../../practice_bank/data/practicePeople.ts'
import type { startApp } from './startApp.ts'

/**
 * The try-out page with this person signed in. One page serves all tests of a size: each begins there, wherever the
 * one before has left it.
 */
export async function openTryOut(
  app: Awaited<ReturnType<typeof startApp>>,
  userName: string,
  size: 'phone' | 'tablet' = 'phone',
): Promise<Page> {
  const page = await app.goOn({ size })
  await page.locator('h1', { hasText: 'Try-out' }).waitFor({ state: 'attached' })
  // What the test before has sent may still be on its way, and keeps everything open.
  await page.locator('[aria-busy=true]').waitFor({ state: 'detached' })
  // It lies over the sign-in page itself.
  while (await page.evaluate(() => history.state?.depth > 1)) await page.goBack()
  const { fullName } = practicePeople.find((person) => person.userName === userName) ?? {}
  const isSignedIn = page.getByRole('heading', { name: `Signed in: ${fullName}` })
  if (!(await isSignedIn.count())) await page.getByRole('button', { name: userName, exact: true }).click()
  await isSignedIn.waitFor()
  return page
}
