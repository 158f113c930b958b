import { getISODay } from 'date-fns'
import { tryParseDateTime } from '../../../models/dates'
import type { UserInfo } from '../../../models/UserInfo'
import type { Meeting } from '../../../services/meetings/Meeting'

/** Searches by name, account and unit. Accents must match. */
export function filterLeaders(leaders: readonly UserInfo[], typed: string) {
  const keyword = typed.trim().toLowerCase()
  return leaders.filter(({ fullName, username, organizationEntity }) =>
    [fullName, username, organizationEntity.pathName].some((text) => text.toLowerCase().includes(keyword)),
  )
}

/** `weekday` is 1 for Monday. If the start of a meeting can't be read, it appears on the present weekday. */
export const meetingsOnWeekday = (meetings: readonly Meeting[], weekday: number) =>
  meetings.filter(({ startTime }) => getISODay(tryParseDateTime(startTime) ?? new Date()) === weekday)
