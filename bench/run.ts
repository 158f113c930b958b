import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { startPracticeBank } from '../practice_bank/server.ts'
import { build } from '../tooling/build.ts'
import { chromiumPath } from '../tooling/chromium.ts'
import { serveBuild } from '../tooling/serveBuild.ts'
import { measureDocument } from './document.ts'
import { measureFiles } from './files.ts'
import { measureList } from './list.ts'
import { measureMiniProgram } from './miniProgram.ts'
import { measureReply } from './reply.ts'
import { measureSecondOpening } from './secondOpening.ts'
import type { Figure } from './slowPhone.ts'
import { measureStart } from './start.ts'
import { measureTaps } from './taps.ts'
import { measureWeakLine } from './weakLine.ts'

// Prints figures for people to read. No test checks them, because other work on the machine makes them worse.
const folder = await mkdtemp(join(tmpdir(), 'tessel-bench-'))
const [appFolder, benchFolder] = [join(folder, 'app'), join(folder, 'bench')]
await Promise.all([build('production', appFolder), build('bench', benchFolder)])
const bank = await startPracticeBank({ delay: 0 })
// `PRO` is the mode for the bank's staff. The modes for testers are slower, because they write a log.
const settings = `BUILD_MODE=PRO\n${bank.settings}`
const app = await serveBuild(appFolder, { bank: { ...bank, settings } })
const packed = await serveBuild(appFolder, { bank: { ...bank, settings }, isPacked: true })
const bench = await serveBuild(benchFolder)
const pages = `${bench.origin}/bench/pages`
const browser = await chromium.launch({ executablePath: chromiumPath() })

print([
  ...(await measureStart(browser, app.origin, pages)),
  await measureWeakLine(browser, packed.origin, pages, benchFolder),
  await measureTaps(browser, app.origin, pages),
  await measureDocument(browser, app.origin, pages, bank),
  await measureList(browser, pages, 'list', '10,000 documents'),
  await measureList(browser, pages, 'signList', '10,000 texts to sign'),
  await measureList(browser, pages, 'scriptList', '5,000 rows of a mini-program'),
  await measureMiniProgram(browser, app.origin, pages),
  await measureReply(browser, pages),
  await measureSecondOpening(browser, app.origin, pages),
  ...(await measureFiles(browser, pages, benchFolder)),
])

await browser.close()
app.close()
packed.close()
bench.close()
await bank.close()
await rm(folder, { recursive: true })

function print(figures: Figure[]) {
  const columns = ['what', 'measured', 'goal', 'limit'] as const
  const lines = [columns, ...figures.map((figure) => columns.map((column) => figure[column]))]
  const widths = columns.map((_, index) => Math.max(...lines.map((line) => line[index]?.length ?? 0)))
  for (const line of lines)
    console.log(line.map((text, index) => text.padEnd(widths[index] ?? 0)).join('   '))
}
