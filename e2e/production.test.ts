import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { createServer, type ServerResponse } from 'node:http'
import { SourceMap } from 'node:module'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { dirname, join, relative, resolve } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { build } from '../tooling/build.ts'
import { button } from './support/button.ts'
import { changeSettings } from './support/changeSettings.ts'
import { newerVersion } from './support/newerVersion.ts'
import { rowOf } from './support/rowOf.ts'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'

const folder = mkdtempSync(join(tmpdir(), 'tessel-production-'))
afterAll(() => rmSync(folder, { recursive: true }))
await build('production', folder, '--sourcemap', 'hidden')
const app = await startApp({ build: folder })

const files = readdirSync(folder, { recursive: true, encoding: 'utf8' })
/** The application's own scripts. Scripts of libraries that are shipped unchanged have no map. */
const scripts = files.filter((file) => file.endsWith('.js') && files.includes(`${file}.map`))
const read = (file: string) => readFileSync(join(folder, file), 'utf8')

test('a release contains only the application and its libraries', () => {
  const sources = scripts.flatMap((file) => {
    const named: string[] = JSON.parse(read(`${file}.map`)).sources
    return named.map((source) => relative(process.cwd(), resolve(folder, dirname(file), source)))
  })
  expect(sources.length).toBeGreaterThan(50)
  // In the maps of workers, the paths begin in another folder.
  expect(sources.filter((source) => !/(^|\/)(src|assets|node_modules)\//.test(source))).toEqual([])
  expect(files.filter((file) => file.endsWith('.html')).sort()).toEqual(['index.html', 'script-frame.html'])
})

test('the settings of a release have no addresses of a bank yet, and no shared key', () => {
  const settings = read('lib/configuration/.env')
  expect(settings).toMatch(/^BUILD_MODE=PRO$/m)
  const addresses = [...settings.matchAll(/^\w+_URL_\w+=(.*)$/gm)].map(([, address]) => address)
  expect(addresses).toEqual(Array(11).fill(''))
  expect(settings).not.toMatch(/^SESSION_/m)
})

test('only libraries and the log can write to the console', () => {
  const writers = scripts.flatMap((file) => {
    const map = new SourceMap(JSON.parse(read(`${file}.map`)))
    return read(file)
      .split('\n')
      .flatMap((line, row) =>
        [...line.matchAll(/\bconsole\b/g)].map(({ index }) => map.findEntry(row, index)),
      )
  })
  const sources = writers.map((entry) => ('originalSource' in entry ? entry.originalSource : 'unknown'))
  // The code of the mini-programs' own console is embedded as a text, so its source is undefined. It writes to the log.
  const allowed = /node_modules|src\/platform\/Logger\.ts$|src\/miniprogram\/host\/MiniAppHost\.ts$/
  expect(sources.filter((source) => source !== undefined && !allowed.test(source))).toEqual([])
})

/** Opens the page with this build mode, and records everything that it writes to the console. */
async function openIn(mode: string) {
  const page = await app.open()
  const address = page.url()
  await changeSettings(page, `BUILD_MODE=${mode}`)
  await page.goto('about:blank')
  const words: string[] = []
  page.on('console', (message) => {
    // Messages of the type "verbose" come from the browser itself.
    if (`${message.type()}` !== 'verbose') words.push(message.text())
  })
  await page.goto(address)
  return { page, words }
}

test('for staff the console stays empty, and the browser runs no script that comes with data', async () => {
  const { page, words } = await openIn('PRO')
  await signIn(page, 'thuy.vu')
  for (const name of [/Văn bản$/, 'Trang chủ', 'Thông tin cá nhân']) {
    await page.getByRole('button', { name, exact: true }).click()
  }
  await page.getByRole('button', { name: 'Đăng xuất' }).waitFor()
  expect(words).toEqual([])

  await page.evaluate(() => {
    document.body.insertAdjacentHTML('beforeend', '<img src="data:," onerror="document.title = \'run\'">')
  })
  await expect.poll(() => app.errors.splice(0).join()).toContain('Content Security Policy')
  expect(await page.title()).toBe('Tessel')
})

test('testers can follow everything on the console, but no secrets', async () => {
  const { page, words } = await openIn('STG')
  await signIn(page, 'thuy.vu')
  await expect.poll(() => words.join('\n')).toContain('document/v1.0/filter')
  const [info] = await app.requests('user/v4.0/info')
  const [, token] = `${info?.headers.authorization}`.split(' ')
  expect(words.join('\n')).not.toContain(token)
})

/** Opens the application through a server that records all requests, and answers wrongly if `faults` says so. */
async function openOverLine(savesData: boolean) {
  const page = await app.open()
  const asked: string[] = []
  const faults: { file: string; answer(response: ServerResponse): unknown; times: number }[] = []
  const { origin } = new URL(page.url())
  const line = createServer(async ({ url = '' }, response) => {
    asked.push(url)
    const fault = faults.find(({ file, times }) => url.includes(file) && times > 0)
    if (fault) {
      fault.times--
      return fault.answer(response)
    }
    const reply = await fetch(origin + url)
    const headers = ['content-type', 'cache-control'].map((name) => [name, reply.headers.get(name) ?? ''])
    response.writeHead(reply.status, Object.fromEntries(headers)).end(Buffer.from(await reply.arrayBuffer()))
  })
  await new Promise<void>((listening) => line.listen(0, '127.0.0.1', listening))
  page.once('close', () => line.close())
  await page.addInitScript((saveData) => {
    Object.defineProperty(navigator, 'connection', { value: { saveData } })
  }, savesData)
  await page.goto(`http://localhost:${(line.address() as AddressInfo).port}`)
  await page.getByText('Phiên bản').waitFor()
  const scripts = () => asked.filter((file) => file.endsWith('.js'))
  return { page, asked, scripts, faults }
}

const forEver = { 'Cache-Control': 'max-age=31536000, immutable' }

test.each([
  ['is refused for a moment', 2, (response: ServerResponse) => response.writeHead(503).end()],
  [
    'breaks off',
    2,
    (response: ServerResponse) => {
      response.writeHead(200, { ...forEver, 'Content-Type': 'text/javascript', 'Content-Length': 9999 })
      response.write('export const ', () => response.destroy())
    },
  ],
  [
    'is a page of the server, which the browser keeps',
    2,
    (response: ServerResponse) =>
      response.writeHead(200, { ...forEver, 'Content-Type': 'text/html' }).end('<p>Welcome</p>'),
  ],
  ['never comes', 1, () => {}],
])('when the script of a page %s, the next press loads it', async (_, times, answer) => {
  const { page, scripts, faults } = await openOverLine(true)
  await signIn(page, 'thuy.vu')
  const profile = page.getByRole('button', { name: 'Thông tin cá nhân', exact: true })
  await page.getByRole('button', { name: 'Trang chủ' }).click()
  const file = 'UserProfileScreen'
  expect(scripts().join()).not.toContain(file)
  faults.push({ file, times, answer })
  await profile.click()
  await expect.poll(() => scripts().filter((script) => script.includes(file))).toHaveLength(times)
  // After this time, the application has given up waiting.
  await page.waitForTimeout(6000)
  if (times === 1) await page.goBack()
  await profile.click()
  await page.getByRole('button', { name: 'Đăng xuất' }).waitFor()
  const others = scripts().filter((script) => !script.includes(file))
  expect(others).toEqual([...new Set(others)])
  app.errors.length = 0
})

test('changed settings and texts count at once, even if the server lets browsers keep the old ones', async () => {
  const { page, asked, faults } = await openOverLine(true)
  const files = ['lib/configuration/.env', 'assets/languages/vi.json']
  for (const file of files) {
    const content = await (await fetch(page.url() + file)).text()
    const answer = (response: ServerResponse) => response.writeHead(200, forEver).end(content)
    faults.push({ file, times: 1, answer })
  }
  await page.reload()
  await page.getByText('Phiên bản').waitFor()
  asked.length = 0
  await page.reload()
  await page.getByText('Phiên bản').waitFor()
  // Each file is requested again, and only once.
  expect(asked.filter((path) => files.some((file) => path.endsWith(file)))).toHaveLength(2)
})

const half = (response: ServerResponse) =>
  response.writeHead(200, { ...forEver, 'Content-Type': 'text/javascript' }).end('export const ')

test('half a script that looks complete is loaded again at once, and the browser keeps the complete one', async () => {
  const { page, scripts: asked, faults } = await openOverLine(true)
  const file = scripts.find((script) => script.includes('UserProfileScreen')) ?? ''
  faults.push({ file, times: 1, answer: half })
  for (const _ of ['from the line', 'from the store']) {
    await signIn(page, 'thuy.vu')
    await page.getByRole('button', { name: 'Trang chủ' }).click()
    await page.getByRole('button', { name: 'Thông tin cá nhân', exact: true }).click()
    await page.getByRole('button', { name: 'Đăng xuất' }).waitFor()
    expect(asked().filter((script) => script.includes(file))).toHaveLength(2)
    await page.reload()
  }
})

test('the code that reads files is also loaded again if only half of it has come', async () => {
  const { page, faults } = await openOverLine(true)
  faults.push({ file: 'pdf.worker', times: 1, answer: half })
  await signIn(page, 'anna.b')
  await page.getByRole('button', { name: /Văn bản$/ }).click()
  await rowOf(page, 5021).click()
  await page.getByText('Quy chế quản lý văn bản.pdf').last().click()
  await page.getByText('Không tải được nội dung này.').waitFor()
  await button(page, 'Thử lại').click()
  await page.locator('[data-pages] canvas').first().waitFor()
  app.errors.length = 0
})

test('screens load before people open them, unless people save data', async () => {
  const saving = await openOverLine(true)
  const { page, scripts, faults } = await openOverLine(false)
  await expect.poll(() => scripts().join()).toContain('SignListScreen')
  expect(saving.scripts().join()).not.toContain('home-')
  await signIn(page, 'thuy.vu')
  // Screens load one after another. This dialog loads after the screens that are opened below.
  await expect.poll(() => scripts().join()).toContain('AskOpinionDialog')
  await page.waitForLoadState('networkidle')
  faults.push({ file: '.js', times: Number.POSITIVE_INFINITY, answer: (response) => response.destroy() })
  await page.getByRole('button', { name: /Văn bản$/ }).click()
  await rowOf(page, 5021).click()
  await button(page, 'Chuyển văn bản').waitFor()
})

const gone = (file: string) => ({
  file,
  times: Number.POSITIVE_INFINITY,
  answer: (response: ServerResponse) => response.writeHead(404).end(),
})

test('if a screen is missing, people learn that there is a newer version', async () => {
  const { page, faults } = await openOverLine(true)
  await signIn(page, 'thuy.vu')
  await button(page, 'Khác').click()
  await button(page, 'Danh bạ').waitFor()
  await page.route(page.url(), newerVersion, { times: 1 })
  faults.push(gone('.js'))
  await button(page, 'Danh bạ').click()
  await page.getByText('Tessel đã có phiên bản mới').waitFor()
  faults.length = 0
  await button(page, 'Tải lại').click()
  await page.getByText(/^Phiên bản/).waitFor()
  app.errors.length = 0
})

test('people also learn of a newer version from changed texts, and if the code that reads files is gone', async () => {
  const { page, faults } = await openOverLine(true)
  const isTold = () => page.getByText('Tessel đã có phiên bản mới').waitFor()
  await page.route(page.url(), newerVersion)
  await page.route('**/languages/en.json*', (route) => route.fulfill({ json: { accept: 'OK' } }))
  await button(page, 'ENG').click()
  await isTold()
  await page.goBack()
  await signIn(page, 'anna.b')
  faults.push(gone('pdf.worker'))
  await page.getByRole('button', { name: /Văn bản$/ }).click()
  await rowOf(page, 5021).click()
  await page.getByText('Quy chế quản lý văn bản.pdf').last().click()
  await isTold()
  await page.unroute(page.url())
  await button(page, 'Tải lại').click()
  await page.getByText(/^Phiên bản/).waitFor()
  app.errors.length = 0
})

test('the sign-in page loads a newer version by itself if the next scripts are missing', async () => {
  const { page, faults } = await openOverLine(true)
  await page.route(page.url(), newerVersion, { times: 1 })
  faults.push(gone('home-'))
  const reloaded = page.waitForEvent('load')
  await signIn(page, 'thuy.vu')
  await reloaded
  faults.length = 0
  await signIn(page, 'thuy.vu')
  await button(page, 'Khác').waitFor()
  app.errors.length = 0
})
