import { isToday } from 'date-fns'
import { formatDate, formatDayBound } from '../../models/dates'
import { equal } from '../../models/equality'
import type { SysOrganization } from '../../models/UserInfo'

/** What a free room must have, on whatever day. */
export interface RoomSearchParams {
  /** Stands in its code or its name. */
  readonly codeOrNameMeeting: string
  readonly times: ClockTimes | null
  /** In hours, at a stretch. */
  readonly minFreeTime: number
  /** In seats. */
  readonly minScale: number
  /** Services and pieces of equipment. */
  readonly sysCatIds: readonly number[]
  readonly unit: SysOrganization | null
}

/** "09:00" and "10:30" */
export type ClockTimes = readonly [start: string, end: string]

export const anyRoom: RoomSearchParams = {
  codeOrNameMeeting: '',
  times: null,
  minFreeTime: 0,
  minScale: 0,
  sysCatIds: [],
  unit: null,
}

/** Another day than today is a condition by itself. */
export const isDefault = (day: Date, params: RoomSearchParams) => isToday(day) && equal(params, anyRoom)

export function roomSearchBody(day: Date, { times, unit, ...params }: RoomSearchParams) {
  const [startTime, endTime] = times?.map((time) => formatDate(`yyyy-MM-ddT${time}:00.000000000`, day)) ?? []
  return {
    codeOrNameMeeting: params.codeOrNameMeeting,
    date: formatDayBound(day),
    startTime: startTime ?? null,
    endTime: endTime ?? null,
    minFreeTime: params.minFreeTime,
    minScale: params.minScale,
    sysCatIds: params.sysCatIds,
    orgId: unit?.sysOrganizationId ?? null,
  }
}
