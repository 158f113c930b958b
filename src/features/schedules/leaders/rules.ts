import { getISODay } from 'date-fns'
import { tryParseDateTime } from '../../../models/dates'
import type { UserInfo } from '../../../models/UserInfo'
import type { Meeting } from '../../../services/meetings/Meeting'

/** By name, account or unit, with accents as they are written. */
export function filterLeaders(leaders: readonly UserInfo[], typed: string) {
  const keyword = typed.trim().toLowerCase()
  return leaders.filter(({ fullName, username, organizationEntity }) =>
    [fullName, username, organizationEntity.pathName].some((text) => text.toLowerCase().includes(keyword)),
  )
}

/** From 1 for Monday. A meeting whose start can't be read stands on the present weekday. */
export const meetingsOnWeekday = (meetings: readonly Meeting[], weekday: number) =>
  meetings.filter(({ startTime }) => getISODay(tryParseDateTime(startTime) ?? new Date()) === weekday)
