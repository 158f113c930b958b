import { asShown, formatDate, tryParseDateTime } from './dates'
import { type Field, RecordError } from './record'

/** A date that a service sends. It is read as the day and hour that people see. Any other text is refused. */
export const dateTime = (pattern = 'yyyy-MM-ddTHH:mm:ss.000'): Field<Date | null> => ({
  initial: null,
  read(value, where) {
    const date = typeof value === 'string' && tryParseDateTime(value)
    if (!date) throw new RecordError(where, 'a date', value)
    return asShown(date)
  },
  write: (date) => date && formatDate(pattern, date),
})
