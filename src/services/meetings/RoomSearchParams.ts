import { isSameDay } from 'date-fns'
import { bankNow, formatDate, formatDayBound } from '../../models/dates'
import { equal } from '../../models/equality'
import type { SysOrganization } from '../../models/UserInfo'

/** The conditions for a free room, without the day. */
export interface RoomSearchParams {
  /** A part of the room's code or name. */
  readonly codeOrNameMeeting: string
  readonly times: ClockTimes | null
  /** How many hours the room must be free without a break. */
  readonly minFreeTime: number
  /** The number of seats. */
  readonly minScale: number
  /** The ids of services and equipment. */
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

/** Whether there are no conditions. Any other day than today counts as one. */
export const isDefault = (day: Date, params: RoomSearchParams) =>
  isSameDay(day, bankNow()) && equal(params, anyRoom)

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
