import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { SourceMap } from 'node:module'
import { tmpdir } from 'node:os'
import { dirname, join, relative, resolve } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { build } from '../tooling/build.ts'
import { startApp } from './support/startApp.ts'

const folder = mkdtempSync(join(tmpdir(), 'tessel-production-'))
afterAll(() => rmSync(folder, { recursive: true }))
await build('production', folder, '--sourcemap', 'hidden')
const app = await startApp({ build: folder })

const files = readdirSync(folder, { recursive: true, encoding: 'utf8' })
const scripts = files.filter((file) => file.endsWith('.js'))
const read = (file: string) => readFileSync(join(folder, file), 'utf8')

test('what is shipped is made of the application and its libraries alone', () => {
  const sources = scripts.flatMap((file) => {
    const named: string[] = JSON.parse(read(`${file}.map`)).sources
    return named.map((source) => relative(process.cwd(), resolve(folder, dirname(file), source)))
  })
  expect(sources.length).toBeGreaterThan(50)
  expect(sources.filter((source) => !/^(src|assets|node_modules)\//.test(source))).toEqual([])
  expect(files.filter((file) => file.endsWith('.html'))).toEqual(['index.html'])
  expect(read('lib/configuration/.env')).toContain('BUILD_MODE=')
})

test('only libraries can write to the console', () => {
  const writers = scripts.flatMap((file) => {
    const map = new SourceMap(JSON.parse(read(`${file}.map`)))
    return read(file)
      .split('\n')
      .flatMap((line, row) =>
        [...line.matchAll(/\bconsole\b/g)].map(({ index }) => map.findEntry(row, index)),
      )
  })
  const own = writers.filter(
    (entry) => !('originalSource' in entry && /node_modules/.test(entry.originalSource)),
  )
  expect(own).toEqual([])
})

test('it starts without a word on the console', async () => {
  const page = await app.open()
  const words: string[] = []
  page.on('console', (message) => words.push(message.text()))
  await page.reload()
  await page.getByRole('button').first().waitFor()
  expect(words).toEqual([])
})
