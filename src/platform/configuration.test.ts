// biome-ignore-all lint/suspicious/noTemplateCurlyInString: settings name others that way
import { expect, test } from 'vitest'
import { buildMode, envValue, readEnv, SettingsError, setBuildMode } from './configuration'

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

test('a missing setting is named', () => {
  readEnv('BUILD_MODE=DEV')
  expect(() => envValue('BASE_URL_SIGN')).toThrow('BASE_URL_SIGN')
  expect(envValue('CRASH_REPORTS', '')).toBe('')
  expect(() => envValue('BUILD_MODE ')).toThrow()
  expect(() => readEnv(' \n')).toThrow('empty')
})

test.each(['pro', 'PRO ', 'PROD', '', 'constructor'])('the build mode "%s" is refused', (text) => {
  expect(buildMode()).toBe('prod')
  expect(() => setBuildMode(text)).toThrow(SettingsError)
  expect(buildMode()).toBe('prod')
})
