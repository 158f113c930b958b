import { mkdir, mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { startPracticeBank } from '../../practice_bank/server.ts'
import { build } from '../../tooling/build.ts'
import { chromiumPath } from '../../tooling/chromium.ts'
import { serveBuild } from '../../tooling/serveBuild.ts'
import { startWebKit } from '../../tooling/webkit.ts'
import { compareGallery } from './compareGallery.ts'
import { drawsWheels } from './drawsWheels.ts'
import { signText } from './signText.ts'
import { typesOver } from './typesOver.ts'

// Run this before a release. It signs a text in the engine of iPhones and iPads, and compares all controls there with
// those in Chromium.
const output = 'output/webkit'
const folder = await mkdtemp(join(tmpdir(), 'tessel-webkit-'))
await Promise.all([mkdir(output, { recursive: true }), build('practice', folder)])
const bank = await startPracticeBank()
const server = await serveBuild(folder, { bank })
const browser = await chromium.launch({ executablePath: chromiumPath() })
const webkit = await startWebKit()
try {
  const address = `${server.origin}/`
  await signText({ webkit, address, output })
  console.log('Signing in, a mini-program, filtering, opening a file and signing work.')
  await drawsWheels({ webkit, address, output })
  await typesOver({ webkit, address })
  const differences = await compareGallery({ webkit, browser, address, output })
  console.log(differences.join('\n') || 'Every control is as large as in Chromium.')
  if (differences.length > 0) process.exitCode = 1
} catch (error) {
  await webkit.picture('output/webkit/failure.png')
  throw error
} finally {
  await webkit.close()
  await browser.close()
  server.close()
  await bank.close()
  await rm(folder, { recursive: true })
}
