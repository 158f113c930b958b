import { expect, test } from 'vitest'
import { compileMask, type MaskOptions, MaskTextFormatter } from './masks'

const formatter = (masks: string | readonly string[], options: Partial<MaskOptions> = {}) =>
  new MaskTextFormatter(compileMask(JSON.stringify(masks)), {
    reverse: false,
    placeholder: '',
    maxLength: -1,
    maxPlaceHolders: -1,
    ...options,
  })

const phone = '(99) 9999-9999'

test('a mask adds its fixed characters while people type', () => {
  let text = ''
  const shown = [...'12345'].map((letter) => {
    const edit = formatter(phone).format({ text: text + letter, caret: text.length + 1 })
    text = edit.text
    expect(edit).toEqual({ text, caret: text.length, overflow: false })
    return text
  })
  expect(shown).toEqual(['(1', '(12', '(12) 3', '(12) 34', '(12) 345'])
})

test.each<
  [
    masks: string | string[],
    Partial<MaskOptions>,
    text: string,
    caret: number,
    expected: string,
    caretThen: number,
    overflow?: boolean,
  ]
>([
  [phone, {}, '(12) 3a', 7, '(12) 3', 6],
  ['99', {}, '123', 3, '12', 2, true],
  [['99-99', '999'], {}, '1234', 4, '12-34', 5],
  ['9.999', { reverse: true }, '1234', 4, '1.234', 5],
  ['99%!', {}, '12', 2, '12%', 2],
  ['9999', { placeholder: '_', maxPlaceHolders: 4 }, '12', 2, '12__', 2],
  ['9999', { placeholder: '_', maxPlaceHolders: 4 }, '123__', 3, '123_', 3],
  ['99', { placeholder: '_', maxPlaceHolders: 1e12 }, '1', 1, '1_', 1, true],
  ['X+', { maxLength: 3 }, '12345', 5, '123', 3],
  ['X+', { maxLength: 3, reverse: true }, '12345', 5, '345', 3],
  ['X+', { maxLength: 3 }, '12', 2, '12', 2],
  [phone, {}, '', 0, '', 0],
  ['\\99', {}, '5', 1, '95', 2],
  ['*9*', {}, '12x3', 4, '12', 2, true],
])(
  '%j with %o makes of "%s" at %i: "%s" at %i',
  (masks, options, text, caret, expected, caretThen, overflow = false) => {
    expect(formatter(masks, options).format({ text, caret })).toEqual({
      text: expected,
      caret: caretThen,
      overflow,
    })
  },
)

test('"A" takes only letters, and a mask must be a text', () => {
  expect(formatter('A').format({ text: '_', caret: 1 }).text).toBe('')
  expect(() => compileMask('7')).toThrow('Unknown mask type')
})
