import { formatDate, parseDateText } from '../../models/dates'
import type { ClockTimes } from '../../services/meetings/RoomSearchParams'
import type { TimeRange } from '../../ui_kit/times/timeRanges'

/** Converts clock times to dates on this day. Null if there are no times. */
export const rangeOn = (day: Date, times: ClockTimes | null) =>
  (times?.map((time) => parseDateText(formatDate(`yyyy-MM-dd ${time}`, day), 'yyyy-MM-dd HH:mm')) ??
    null) as TimeRange | null
