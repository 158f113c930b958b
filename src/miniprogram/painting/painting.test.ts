import { expect, test } from 'vitest'
import { readPaint } from './paints'
import { pathText } from './paths'

test.each([
  [undefined, ''],
  [{ commands: 'moveTo' }, ''],
  [{ commands: [{ action: 'lineTo', x: 3, y: '4' }, null, { action: 'jumpTo' }] }, 'M0 0L3 0'],
  [
    {
      commands: [
        { action: 'moveTo', x: 1, y: 2 },
        { action: 'arcToPoint', arcEndX: 5, arcEndY: 6, radiusX: 4, largeArc: 'true', clockwise: true },
        { action: 'close' },
      ],
    },
    'M1 2A4 4 0 0 1 5 6Z',
  ],
  // A whole oval.
  [
    { commands: [{ action: 'arcTo', x: 10, y: 10, width: 8, height: 4, sweepAngle: 7 }] },
    'M14 10A4 2 0 0 1 6 10A4 2 0 0 1 14 10',
  ],
])('the path %j', (path, text) => {
  expect(pathText(path)).toBe(text)
})

test('a path with a step without a name is refused', () => {
  expect(() => pathText({ commands: [{ x: 1 }] })).toThrow()
})

test.each([
  [undefined, { isFilled: false, color: '#00000000', lineWidth: 0, lineJoin: 'bevel' }],
  [
    { style: 'PaintingStyle.fill', color: '4294901760', alpha: 0.5 },
    { isFilled: true, color: '#ff000080' },
  ],
  [{ color: 4294901760, alpha: 1 }, { color: '#ff0000ff' }],
  [{ color: 4294901760, alpha: 'x' }, { color: '#ff000000' }],
  [
    { strokeCap: 'StrokeCap.round', strokeJoin: 'StrokeJoin.round', miterLimit: 4 },
    { lineCap: 'round', lineJoin: 'round' },
  ],
  [{ miterLimit: 4 }, { lineCap: 'butt', lineJoin: 'miter', miterLimit: 4 }],
])('the paint %j', (paint, read) => {
  expect(readPaint(paint)).toMatchObject(read)
})
