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

test('texts of another version are refused if some are missing', async () => {
  const files = {
    vi: { accept: 'Đồng ý', day: { monday: 'Thứ hai' } },
    en: { accept: 'OK', day: {}, more: 'More' },
  }
  const language = new LanguageController(async (code) => new AppLocalizations(code, files[code]))
  await language.languageChanged('vi')
  await expect(language.languageChanged('en')).rejects.toThrow('another version')
  expect(language.state.lookup('day.monday')).toBe('Thứ hai')
  Object.assign(files.en.day, { monday: 'Monday' })
  await language.languageChanged('en')
  expect(language.state.lookup('day.monday')).toBe('Monday')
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
