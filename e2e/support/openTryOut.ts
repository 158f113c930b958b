import type { Page } from 'playwright-core'
import { practicePeople } from '../../practice_bank/data/practicePeople.ts'
import type { startApp } from './startApp.ts'

/**
 * Opens the try-out page with this person signed in. All tests of a size share one page. So this first goes back from
 * wherever the test before has left it.
 */
export async function openTryOut(
  app: Awaited<ReturnType<typeof startApp>>,
  userName: string,
  size: 'phone' | 'tablet' = 'phone',
): Promise<Page> {
  const page = await app.goOn({ size })
  await page.locator('h1', { hasText: 'Try-out' }).waitFor({ state: 'attached' })
  // A call of the test before may still be running. Until it has ended, nothing can be closed.
  await page.locator('[aria-busy=true]').waitFor({ state: 'detached' })
  // The try-out page is directly above the sign-in page.
  while (await page.evaluate(() => history.state?.depth > 1)) await page.goBack()
  const { fullName } = practicePeople.find((person) => person.userName === userName) ?? {}
  const isSignedIn = page.getByRole('heading', { name: `Signed in: ${fullName}` })
  if (!(await isSignedIn.count())) await page.getByRole('button', { name: userName, exact: true }).click()
  await isSignedIn.waitFor()
  return page
}
