import { asShown, formatDate, tryParseDateTime } from './dates'
import { type Field, RecordError } from './record'

/**
 * A field for dates that services send as texts, such as "2024-03-05T14:07:00". The value is an ordinary date with the
 * day and hour that people see. If the text is no date, reading it fails.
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
