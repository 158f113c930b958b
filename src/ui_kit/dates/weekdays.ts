import type { TextKey } from '../texts/keys'

/** Begins with Monday. */
export const weekdayKeys = [
  'monday',
  'tuesday',
  'wednesday',
  'thursday',
  'friday',
  'saturday',
  'sunday',
] as const satisfies readonly TextKey[]
