import { expect, test } from 'vitest'
import { buttonStyle } from './buttonStyles'

const styleOf = (style: unknown) => buttonStyle({ style }, 'style')

test('a style that names its kind of button has plain values, and missing colours are transparent', () => {
  expect(
    styleOf({
      type: 'TextButton',
      backgroundColor: -1,
      elevation: '2',
      padding: 'EdgeInsets(1, 2, 3, 4)',
      minimumSize: 'Size(64, 36)',
      side: { width: '1.5', style: 'solid' },
      shape: { type: 'StadiumBorder', borderSide: { width: 1 }, borderRadius: 'x' },
    }),
  ).toMatchObject({
    textStyle: { fontSize: 14 },
    foregroundColor: '#00000000',
    backgroundColor: '#ffffffff',
    elevation: 2,
    padding: [2, 3, 4, 1],
    minimumSize: { width: 64, height: 36 },
    side: { color: '#00000000', width: 1.5 },
    shape: { radius: '999px', side: { width: 0 } },
    alignment: { x: 0, y: 0 },
  })
  expect(styleOf({ type: 'TextButton', padding: 'x' })?.padding).toEqual([0, 0, 0, 0])
})

test('in any other style the values are texts, and missing ones stay undefined', () => {
  expect(
    styleOf({
      backgroundColor: 'MaterialStatePropertyAll(-1)',
      elevation: '2',
      padding: 'x',
      side: '{"width":1,"style":"solid","color":-1}',
      alignment: 'topLeft',
    }),
  ).toEqual(
    expect.objectContaining({
      backgroundColor: '#ffffffff',
      foregroundColor: undefined,
      elevation: 2,
      padding: undefined,
      side: { color: '#ffffffff', width: 1 },
      alignment: { x: -1, y: -1 },
    }),
  )
})

test.each([
  { elevation: 2 },
  { minimumSize: 'Size(64)' },
  { padding: 'EdgeInsets(1, 2)' },
  { side: '{"color":1}' },
  { side: '[' },
  { type: 'TextButton', side: 'solid' },
  { type: 'TextButton', shape: { type: 'StadiumBorder', borderSide: { width: 1 } } },
])('%o is refused', (style) => {
  expect(() => styleOf(style)).toThrow()
})
