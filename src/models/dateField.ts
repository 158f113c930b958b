import { asShown, formatDate, tryParseDateTime } from './dates'
import { type Field, RecordError } from './record'

/**
 * A date of a service, converted by `asShown`. It is written with the pattern. A text that can't be read is refused.
 */
export const dateTime = (pattern = 'yyyy-MM-ddTHH:mm:ss.000'): Field<Date | null> => ({
  initial: null,
  read(value, where) {
    const date = typeof value === 'string' && tryParseDateTime(value)
    if (!date) throw new RecordError(where, 'a date', value)
    return asShown(date)
  },
  write: (date) => date && formatDate(pattern, date),
})
