import { formatDate, parseDateText } from '../../models/dates'
import type { ClockTimes } from '../../services/meetings/RoomSearchParams'
import type { TimeRange } from '../../ui_kit/times/timeRanges'

/** Returns the times on this day, or null. */
export const rangeOn = (day: Date, times: ClockTimes | null) =>
  (times?.map((time) => parseDateText(formatDate(`yyyy-MM-dd ${time}`, day), 'yyyy-MM-dd HH:mm')) ??
    null) as TimeRange | null
