import { execFile } from 'node:child_process'
import { promisify } from 'node:util'
import { expect, test } from 'vitest'

test('the first command of a newcomer prints no warning', async () => {
  const options = ['ci', '--dry-run', '--offline', '--loglevel', 'warn']
  const { stderr } = await promisify(execFile)('npm', options, { cwd: `${import.meta.dirname}/..` })
  expect(stderr).toBe('')
})
