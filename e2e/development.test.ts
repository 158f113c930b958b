import { mkdtempSync, rmSync } from 'node:fs'
import { createServer } from 'vite'
import { expect, onTestFinished, test, vi } from 'vitest'
import { startApp } from './support/startApp.ts'

const app = await startApp()

test('PRACTICE_NOW sets the day of the development server and of its practice bank', async () => {
  vi.stubEnv('PRACTICE_NOW', '2024-03-05T09:00')
  vi.stubEnv('TZ', 'UTC')
  // Use a separate cache, because another server may be running.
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
  expect(settings.headers().date).toContain('Tue, 05 Mar 2024 02:0')
  const [, bank] = /^PRACTICE_BANK=(.*)$/m.exec(await settings.text()) ?? []
  expect((await page.request.get(`${bank}/practice/requests`)).ok()).toBe(true)

  // Workers need these libraries. If the server found them later, it would reload the page, and sign people out.
  const { depsOptimizer } = server.environments.client
  await expect
    .poll(() => Object.keys(depsOptimizer?.metadata.optimized ?? {}))
    .toContain('@noble/hashes/utils.js')
})
