import { expect, test, vi } from 'vitest'
import { toasts } from '../../ui_kit/toasts/toasts'
import { checkPickedFiles } from './checkPickedFiles'

vi.mock('../../ui_kit/texts/LanguageController', () => ({ translate: (key: string) => key }))

const file = (name: string, size = 1) => new File([new Uint8Array(size)], name)
const limit = 10_485_760

test.each([
  ['of the usual kinds, with extensions in small or in capital letters', [file('a.pdf'), file('B.JPG')], []],
  ['with an extension in small and capital letters', [file('a.Pdf')], ['file_not_correct_format']],
  ['without an extension', [file('README')], ['file_not_correct_format']],
  ['of exactly the largest size', [file('a.pdf', limit)], []],
  [
    'with two faults, of which only the first is shown',
    [file('a.pdf'), file('b.pdf', limit + 1), file('c')],
    ['file_size_exceeds_10mb'],
  ],
  ['that are empty', [file('a.pdf', 0)], ['file_not_valid']],
])('files %s', (_, files, faults) => {
  for (const { id } of toasts.state.toasts) toasts.close(id)
  expect(checkPickedFiles(files)).toBe(faults.length === 0)
  const shown = toasts.state.toasts.filter(({ isLeaving }) => !isLeaving)
  expect(shown.map(({ message }) => message)).toEqual(faults)
})

test('a form can accept fewer kinds of files', () => {
  expect(checkPickedFiles([file('a.msg')], ['doc', 'pdf'])).toBe(false)
  expect(checkPickedFiles([file('a.DOC')], ['doc', 'pdf'])).toBe(true)
})
