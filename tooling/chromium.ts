import { execFileSync, spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium } from 'playwright-core'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/**
 * Returns the path of Chromium. The environment variable CHROMIUM comes first, then a program on the PATH, then
 * Playwright's own. If there is none, this installs it.
 */
export function chromiumPath(): string {
  const path = process.env.CHROMIUM || installed()
  if (path) return path
  console.log('There is no Chromium on this machine: installing it.')
  const failures = [installDebian, installPlaywright].map(failureOf)
  const fresh = installed()
  if (fresh) return fresh
  throw new Error(
    [
      'The tests need Chromium, and it could not be installed here.',
      'Install it yourself (Debian: apt-get install chromium), or set CHROMIUM to the path of its program.',
      ...failures,
    ].join('\n'),
  )
}

function installed() {
  const places = (process.env.PATH ?? '').split(delimiter)
  const onPath = names.flatMap((name) => places.map((place) => join(place, name)))
  return [...onPath, chromium.executablePath()].find(starts)
}

function installDebian() {
  if (process.getuid?.() !== 0) throw new Error('Debian packages need root')
  run('apt-get', 'update')
  run('apt-get', 'install', '--yes', '--no-install-recommends', 'chromium')
}

function installPlaywright() {
  if (installed()) return
  run(
    process.execPath,
    join(import.meta.dirname, '../node_modules/playwright-core/cli.js'),
    'install',
    'chromium',
  )
}

const run = (program: string, ...given: string[]) =>
  execFileSync(program, given, {
    stdio: ['ignore', 'inherit', 'inherit'],
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  })

function failureOf(install: () => void) {
  try {
    install()
    return ''
  } catch (error) {
    return String(error)
  }
}

/** Whether the program is Chromium itself. On some systems, a program of this name only explains how to install it. */
function starts(path: string) {
  return existsSync(path) && spawnSync(path, ['--version']).status === 0
}
