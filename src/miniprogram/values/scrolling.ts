import { oneOf, type Reader, strictText } from './readers'

const physics = [
  'BouncingScrollPhysics',
  'AlwaysScrollableScrollPhysics',
  'ClampingScrollPhysics',
  'FixedExtentScrollPhysics',
  'NeverScrollableScrollPhysics',
  'PageScrollPhysics',
  'RangeMaintainingScrollPhysics',
] as const

export type ScrollPhysics = (typeof physics)[number]

export const scrollPhysics: Reader<ScrollPhysics | undefined> = oneOf(...physics)

/** Reads a name such as "ScrollPhysicsType.ClampingScrollPhysics". By default, the view can always be scrolled. */
export const scrollPhysicsFromName: Reader<ScrollPhysics> = (values, key) => {
  const text = strictText(values, key)
  const named = physics.find((name) => text === `ScrollPhysicsType.${name}`)
  return named && !/FixedExtent|Page/.test(named) ? named : 'AlwaysScrollableScrollPhysics'
}
