import { mkdtempSync, rmSync } from 'node:fs'
import { createServer } from 'vite'
import { expect, onTestFinished, test, vi } from 'vitest'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp()

test('the development server has a practice bank, both on the day of PRACTICE_NOW', async () => {
  vi.stubEnv('PRACTICE_NOW', '2024-03-05T09:00')
  // Not the folder of a server that runs already.
  const cacheDir = mkdtempSync('node_modules/.vite-')
  const server = await createServer({ cacheDir, logLevel: 'error', server: { port: 0 } })
  onTestFinished(async () => {
    await server.close()
    rmSync(cacheDir, { recursive: true })
  })
  await server.listen()

  const page = await app.open()
  await page.goto(`${server.resolvedUrls?.local[0]}`)
  await page.getByRole('button').first().waitFor()
  expect(await page.evaluate(() => new Date().toISOString())).toContain('2024-03-05T02:0')
  const settings = await page.request.get(`${page.url()}lib/configuration/.env`)
  const [, bank] = /^PRACTICE_BANK=(.*)$/m.exec(await settings.text()) ?? []
  expect((await page.request.get(`${bank}/practice/requests`)).ok()).toBe(true)

  // The first one who opens a file stays signed in: the server knows all code from the start.
  await signIn(page, 'hung.dinh')
  await page.getByRole('listitem').first().getByRole('button').first().click()
  await page.getByRole('button', { name: /\.pdf/ }).first().click()
  await page.getByText('Trang 1/').waitFor()
})
