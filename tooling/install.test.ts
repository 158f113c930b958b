import { execFile } from 'node:child_process'
import { promisify } from 'node:util'
import { expect, test } from 'vitest'

test('npm ci prints no warning', async () => {
  const options = ['ci', '--dry-run', '--offline', '--loglevel', 'warn', '--no-update-notifier']
  // People's own settings can cause warnings, so they aren't read: these files don't exist.
  const settings = ['--userconfig', 'no-user-settings', '--globalconfig', 'no-global-settings']
  const env = Object.fromEntries(Object.entries(process.env).filter(([name]) => !/^npm_config_/i.test(name)))
  const cwd = `${import.meta.dirname}/..`
  const { stderr } = await promisify(execFile)('npm', [...options, ...settings], { cwd, env })
  expect(stderr).toBe('')
})
