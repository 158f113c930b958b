// biome-ignore-all lint/suspicious/noTemplateCurlyInString: settings name others that way
import { expect, test, vi } from 'vitest'
import { buildMode, envValue, loadEnv, readEnv, SettingsError, setBuildMode } from './configuration'

test.each([
  ['KEY=value', 'value'],
  ['  export KEY = value  ', 'value'],
  ['KEY=a=b', 'a=b'],
  ['KEY=', ''],
  ['KEY=value # a note', 'value'],
  ["export KEY = 'colour #fff and more'", 'colour #fff and more'],
  ['KEY=colour #fff and more', 'colour'],
  [String.raw`KEY='it\'s $BASE\n'`, String.raw`it's $BASE\n`],
  ['KEY="say \\"hi\\"\\nto ${BASE}"', 'say "hi"\nto http://bank'],
  ['KEY=$BASE/authen/', 'http://bank/authen/'],
  ['KEY=$LATER/authen/', '/authen/'],
  [String.raw`KEY=\$BASE costs \$5`, '$BASE costs $5'],
  ['KEY=first\nKEY=second', 'first'],
  ['KEY=value\r', 'value'],
])('%s', (line, value) => {
  readEnv(`BASE=http://bank\n# a comment = nothing\n=nothing\nno setting\n${line}\nLATER=x`)
  expect(envValue('KEY')).toBe(value)
})

test('an error names the missing setting', () => {
  readEnv('BUILD_MODE=DEV')
  expect(() => envValue('BASE_URL_SIGN')).toThrow('BASE_URL_SIGN')
  expect(envValue('CRASH_REPORTS', '')).toBe('')
  expect(() => envValue('BUILD_MODE ')).toThrow()
  expect(() => readEnv(' \n')).toThrow('empty')
})

test('an error names the settings without which nobody can sign in', async () => {
  const told = vi.fn()
  vi.stubGlobal('reportError', told)
  const settings = 'BASE_URL_SIGN=\nBASE_URL_FILE=/file/\nAUTHEN_PUBLIC_KEY=MIIBIjAN\nBANK_TAX_CODE='
  vi.stubGlobal('fetch', async () => new Response(settings))
  await loadEnv()
  expect(`${told.mock.calls}`).toMatch(/ BASE_URL_SIGN, AUTHEN_PUBLIC_KEY$/)
})

test('a page in place of the settings is no `SettingsError`, because it may come from the network', async () => {
  vi.stubGlobal('fetch', async () => new Response('\n<!DOCTYPE html>'))
  await expect(loadEnv()).rejects.not.toBeInstanceOf(SettingsError)
})

test.each(['pro', 'PRO ', 'PROD', '', 'constructor'])('the build mode "%s" is refused', (text) => {
  expect(buildMode()).toBe('prod')
  expect(() => setBuildMode(text)).toThrow(SettingsError)
  expect(buildMode()).toBe('prod')
})
