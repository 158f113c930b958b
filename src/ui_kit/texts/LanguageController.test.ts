import { expect, test } from 'vitest'
import { AppLocalizations } from './AppLocalizations'
import { type LanguageCode, LanguageController } from './LanguageController'

test.each([
  ['accept', 'Đồng ý'],
  ['day.monday', 'Thứ hai'],
  ['a.b', 'flat'],
  ['accept.more', 'Đồng ý'],
  ['day.sunday', undefined],
  ['night.monday', undefined],
  ['day', undefined],
  ['constructor.name', undefined],
])('the text of "%s" is %s', (key, text) => {
  const strings = { accept: 'Đồng ý', day: { monday: 'Thứ hai' }, 'a.b': 'flat', a: { b: 'nested' } }
  const texts = new AppLocalizations('vi', strings)
  expect(texts.lookup(key)).toBe(text)
  expect(texts.translate(key)).toBe(text ?? 'Transalate missing key')
})

test('after two quick choices, the later language is shown, whichever file comes first', async () => {
  const files = new Map<LanguageCode, () => void>()
  const language = new LanguageController(
    (code) =>
      new Promise((arrive) => {
        files.set(code, () => arrive(new AppLocalizations(code, { accept: code })))
      }),
  )
  const choices = [language.languageChanged('en'), language.languageChanged('vi')]
  files.get('vi')?.()
  files.get('en')?.()
  await Promise.all(choices)
  expect(language.state).toMatchObject({ code: 'vi', isVi: true })
  expect(language.state.translate('accept')).toBe('vi')
})
