import type { Page } from 'playwright-core'
import { practicePeople } from '../../practice_bank/data/practicePeople.ts'
import type { startApp } from './startApp.ts'

/**
 * Opens the try-out page with this person signed in. All tests of a size share one page, so this first leaves what the
 * previous test has opened.
 */
export async function openTryOut(
  app: Awaited<ReturnType<typeof startApp>>,
  userName: string,
  size: 'phone' | 'tablet' = 'phone',
): Promise<Page> {
  const page = await app.goOn({ size })
  await page.locator('h1', { hasText: 'Try-out' }).waitFor({ state: 'attached' })
  // A call of the previous test may still be running. Until it has ended, nothing can be closed.
  await page.locator('[aria-busy=true]').waitFor({ state: 'detached' })
  // In the browser's history, the try-out page is the first step after the sign-in page.
  while (await page.evaluate(() => history.state?.depth > 1)) await page.goBack()
  const { fullName } = practicePeople.find((person) => person.userName === userName) ?? {}
  const isSignedIn = page.getByRole('heading', { name: `Signed in: ${fullName}` })
  if (!(await isSignedIn.count())) await page.getByRole('button', { name: userName, exact: true }).click()
  await isSignedIn.waitFor()
  return page
}
