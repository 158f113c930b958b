import { isMap, type JsonMap, Unreadable } from '../values/readers'

export const numberAt = (values: JsonMap, key: string) => {
  const value = values[key]
  return typeof value === 'number' ? value : 0
}

/** Converts a path to the `d` of an SVG path. */
export function pathText(path: unknown) {
  const commands = isMap(path) && Array.isArray(path.commands) ? path.commands : []
  const steps = commands.filter(isMap).map((command) => {
    if (typeof command.action !== 'string') throw new Unreadable('A step of a path has no action')
    return Object.hasOwn(steppers, command.action) ? steppers[command.action]?.(command) : ''
  })
  const text = steps.join('')
  // A path without a first point begins at the top left corner.
  return text === '' || text.startsWith('M') ? text : `M0 0${text}`
}

const steppers: Readonly<Record<string, (step: JsonMap) => string>> = {
  moveTo: (step) => `M${points(step, 'x', 'y')}`,
  lineTo: (step) => `L${points(step, 'x', 'y')}`,
  quadraticBezierTo: (step) => `Q${points(step, 'x1', 'y1', 'x2', 'y2')}`,
  cubicTo: (step) => `C${points(step, 'x1', 'y1', 'x2', 'y2', 'x3', 'y3')}`,
  arcTo: arcOfOval,
  arcToPoint(step) {
    const radius = numberAt(step, 'radiusX')
    const flags = [step.largeArc, step.clockwise].map((flag) => (flag === true ? 1 : 0)).join(' ')
    return `A${radius} ${radius} ${numberAt(step, 'rotation')} ${flags} ${points(step, 'arcEndX', 'arcEndY')}`
  },
  close: () => 'Z',
}

const points = (step: JsonMap, ...keys: readonly string[]) => keys.map((key) => numberAt(step, key)).join(' ')

/** Draws the arc in two halves, because SVG draws nothing if an arc ends where it begins. */
function arcOfOval(step: JsonMap) {
  const [x, y] = [numberAt(step, 'x'), numberAt(step, 'y')]
  const [radiusX, radiusY] = [numberAt(step, 'width') / 2, numberAt(step, 'height') / 2]
  const start = numberAt(step, 'startAngle')
  const sweep = Math.max(-2 * Math.PI, Math.min(2 * Math.PI, numberAt(step, 'sweepAngle')))
  const at = (angle: number) => {
    const place = [x + radiusX * Math.cos(angle), y + radiusY * Math.sin(angle)]
    return place.map((length) => Math.round(length * 1000) / 1000).join(' ')
  }
  const arcTo = (angle: number) => `A${radiusX} ${radiusY} 0 0 ${sweep > 0 ? 1 : 0} ${at(angle)}`
  return `M${at(start)}${arcTo(start + sweep / 2)}${arcTo(start + sweep)}`
}
