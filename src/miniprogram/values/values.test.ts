import { expect, test } from 'vitest'
import { alignment, alignmentFromName, gradientPoint } from './alignments'
import { colour, colourOrClear } from './colours'
import { dateTime } from './dateTexts'
import { duration, parseDurationText } from './durations'
import { insets, parseConstraintsText, parseInsets, radius, readNodeSize, size } from './lengths'
import {
  choice,
  flag,
  number,
  oneOf,
  type Reader,
  required,
  strictDecimal,
  strictFlag,
  strictWhole,
  text,
  whole,
} from './readers'
import { scrollPhysics, scrollPhysicsFromName } from './scrolling'
import { boxDecoration, decorationStyle, parseTextStyle } from './styles'

const refused = 'refused'

function readValue(reader: Reader<unknown>, value: unknown) {
  try {
    return reader({ value }, 'value')
  } catch {
    return refused
  }
}

const axis = choice('horizontal', 'vertical')

test.each<[name: string, reader: Reader<unknown>, cases: readonly (readonly [unknown, unknown])[]]>([
  [
    'text',
    text,
    [
      ['a', 'a'],
      [7, undefined],
    ],
  ],
  [
    'day for a picker',
    dateTime,
    [
      ['2024-05-05', new Date(2024, 4, 5)],
      ['9999-12-31', new Date(2100, 11, 31, 23, 59)],
      ['tomorrow', undefined],
    ],
  ],
  [
    'truth value',
    flag,
    [
      [true, true],
      ['true', undefined],
    ],
  ],
  [
    'strict truth value',
    strictFlag,
    [
      [false, false],
      ['true', refused],
      [null, undefined],
    ],
  ],
  [
    'whole number',
    whole,
    [
      [7.9, 7],
      ['-12', -12],
      ['0xff', 255],
      ['7.5', undefined],
      [true, undefined],
    ],
  ],
  [
    'number',
    number,
    [
      [7.5, 7.5],
      ['1e2', 100],
      [' 8 ', 8],
      ['', undefined],
      ['a', undefined],
    ],
  ],
  [
    'strict whole number',
    strictWhole,
    [
      [7, 7],
      [7.5, refused],
      ['7', refused],
    ],
  ],
  [
    'strict decimal',
    strictDecimal,
    [
      [7.5, 7.5],
      [7, refused],
    ],
  ],
  [
    'choice',
    axis,
    [
      ['Axis.vertical', 'vertical'],
      ['vertical', undefined],
      ['Axis.Vertical', undefined],
      [1, refused],
    ],
  ],
  [
    'required choice',
    required(axis),
    [
      ['Any.vertical', 'vertical'],
      [undefined, refused],
      ['x', refused],
    ],
  ],
  [
    'whole text',
    oneOf('Axis.horizontal'),
    [
      ['Axis.horizontal', 'Axis.horizontal'],
      ['horizontal', undefined],
    ],
  ],

  [
    'colour',
    colour,
    [
      ['4294901760', '#ff0000ff'],
      ['0xffff0000', '#ff0000ff'],
      ['red', '#00000000'],
      ['null', undefined],
      [-1, undefined],
    ],
  ],
  [
    'colour of a style',
    colourOrClear,
    [
      [-1, '#ffffffff'],
      [undefined, '#00000000'],
    ],
  ],

  [
    'alignment',
    alignment,
    [
      ['Alignment(0.5, -1)', { x: 0.5, y: -1 }],
      ['Alignment(abc, 1)', { x: 0, y: 1 }],
      ['Alignment(1)', refused],
      ['bottomRight', { x: 1, y: 1 }],
      ['x', { x: 0, y: 0 }],
      [3, refused],
    ],
  ],
  [
    'alignment name',
    alignmentFromName,
    [
      ['topLeft', { x: -1, y: -1 }],
      ['Alignment(1, 1)', { x: 0, y: 0 }],
      [undefined, { x: 0, y: 0 }],
    ],
  ],
  [
    'point of a gradient',
    gradientPoint,
    [
      ['center', { x: -1, y: -1 }],
      ['bottomCenter', { x: 0, y: 1 }],
    ],
  ],

  [
    'insets',
    insets,
    [
      ['EdgeInsets.all(8)', [8, 8, 8, 8]],
      [' EdgeInsets.all(8)', undefined],
      ['EdgeInsets(1, 2, 3, 4)', [2, 3, 4, 1]],
      ['EdgeInsets(1, 2)', undefined],
      ['EdgeInsets.zero', [0, 0, 0, 0]],
      [8, undefined],
    ],
  ],
  [
    'corners',
    radius,
    [
      ['BorderRadius.circular(8)', '8px'],
      ['BorderRadius.all(Radius.circular(8))', '0px'],
      ['BorderRadius.only(topLeft: Radius.circular(4.5))', '4.5px 0px 0px 0px'],
      ['a BorderRadius.circular(8)', undefined],
    ],
  ],
  [
    'size',
    size,
    [
      ['Size(Infinity, 56)', { width: Number.POSITIVE_INFINITY, height: 56 }],
      ['56', undefined],
      ['Size(56)', refused],
    ],
  ],
  [
    'duration',
    duration,
    [
      ['0:00:01.500000', 1500],
      ['1:30', 90_000],
      ['null', undefined],
      ['soon', refused],
      [undefined, refused],
    ],
  ],
  [
    'physics',
    scrollPhysics,
    [
      ['BouncingScrollPhysics', 'BouncingScrollPhysics'],
      ['x', undefined],
    ],
  ],
  [
    'typed physics',
    scrollPhysicsFromName,
    [
      ['ScrollPhysicsType.ClampingScrollPhysics', 'ClampingScrollPhysics'],
      ['ClampingScrollPhysics', 'AlwaysScrollableScrollPhysics'],
      [1, refused],
    ],
  ],
])('%s', (_, reader, cases) => {
  expect(cases.map(([value]) => readValue(reader, value))).toEqual(cases.map(([, expected]) => expected))
})

test('if an element has a decoration, its insets are there', () => {
  expect(insets({ padding: 'EdgeInsets.all(8)', decoration: {} }, 'padding')).toBeUndefined()
  expect(parseInsets('EdgeInsets.all(x)')).toEqual([0, 0, 0, 0])
})

test('strict readers refuse an element without attributes', () => {
  expect(() => axis(undefined, 'direction')).toThrow()
  expect(text(undefined, 'title')).toBeUndefined()
})

test('a wrong duration counts as 0', () => {
  expect(['0:00:00.250000', 'soon', undefined].map(parseDurationText)).toEqual([250, 0, undefined])
})

test('the size of a node is in its constraints', () => {
  expect(readNodeSize({ constraints: { w: 100, h: '50' } })).toEqual({ width: 100, height: 50 })
  expect(readNodeSize({ constraints: { w: 100 } })).toEqual({ width: 0, height: 0 })
})

test.each([
  ['BoxConstraints(w=40.0, 0.0<=h<=56.0)', [40, 40, 0, 56]],
  ['BoxConstraints(0.0<=w<=Infinity, h=20.0)', [0, Number.POSITIVE_INFINITY, 20, 20]],
  ['BoxConstraints(unconstrained)', [0, Number.POSITIVE_INFINITY, 0, Number.POSITIVE_INFINITY]],
  ['null', undefined],
])('the limits of %s', (written, expected) => {
  const limits = parseConstraintsText(written)
  expect(limits && Object.values(limits)).toEqual(expected)
})

test('a text is black and 14 pixels high, unless its style says otherwise', () => {
  expect(parseTextStyle()).toEqual({ color: '#000000', fontSize: 14 })
  expect(
    parseTextStyle({ color: '-1', fontWeight: 'bold', height: 1.5, decoration: 'TextDecoration.underline' }),
  ).toEqual({
    color: '#ffffffff',
    fontSize: 14,
    fontWeight: '100',
    lineHeight: 1.5,
    textDecoration: 'underline',
  })
})

test('a decoration becomes the style of a layer', () => {
  const decoration = {
    borderRadius: 'BorderRadius.circular(4)',
    border: { topWidth: 2, topColor: -1 },
    boxShadow: [{ color: -1, offset: 'Offset(2, 3)', blurRadius: '4' }],
    gradient: { begin: 'centerLeft', end: 'centerRight', colors: [-1, 0], stops: [0.5, 1] },
  }
  expect(decorationStyle(boxDecoration({ decoration }, 'decoration'), 'red')).toMatchObject({
    backgroundColor: 'red',
    backgroundImage: 'linear-gradient(to right, #ffffffff 50%, #00000000 100%)',
    borderRadius: '4px',
    borderWidth: '2px 0px 0px 0px',
    boxShadow: '2px 3px 4px #ffffffff',
  })
  expect(readValue(boxDecoration, { boxShadow: [{ offset: 'Offset(2)' }] })).toBe(refused)
  expect(readValue(boxDecoration, { gradient: {} })).toBe(refused)
})
