import { formatDate, formatDayBound } from '../../models/dates'
import { pageOf } from '../../models/paging'
import { int, optional, record, text } from '../../models/record'
import { UserInfo } from '../../models/UserInfo'
import { ApiClient } from '../../network/ApiClient'
import { unlessRefused } from '../../network/unlessRefused'
import { registry } from '../../state/ServiceRegistry'
import { Meeting } from './Meeting'
import type { MeetingBookingRequest } from './MeetingBookingRequest'
import { MeetingRoom } from './MeetingRoom'
import { BusyTime, RoomAvailability } from './RoomAvailability'
import { type RoomSearchParams, roomSearchBody } from './RoomSearchParams'

/** A value that the bank configures for everybody. */
export class SystemParameter extends record('SystemParameter', {
  systemParameterid: optional(int()),
  code: optional(text()),
  name: optional(text()),
  value: optional(text()),
  description: optional(text()),
}) {}

export class MeetingRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** Returns all rooms, each with its bookings on this day. */
  async getMeetingResources(day: Date, signal?: AbortSignal) {
    const path = 'calendar/v1.0/get/list-meeting-resource'
    return RoomAvailability.listFromJson(
      await this.client.ask(path, { date: formatDayBound(day) }, { signal }),
    )
  }

  async searchAdvanced(day: Date, params: RoomSearchParams, signal?: AbortSignal) {
    const body = roomSearchBody(day, params)
    return RoomAvailability.listFromJson(
      await this.client.ask('calendar/v1.0/search-advanced', body, { signal }),
    )
  }

  /** Returns the choices for a search: an invented room that has all services and all equipment. */
  async filterMeetings(signal?: AbortSignal) {
    return MeetingRoom.fromJson(await this.client.ask('calendar/v1.0/meeting/filter', '""', { signal }))
  }

  async getCreatedByMe(day: Date, signal?: AbortSignal) {
    const path = 'calendar/v1.0/meeting/created-by-me'
    return Meeting.listFromJson(await this.client.ask(path, { date: dayText(day) }, { signal }))
  }

  async getResourceDetail(meetingResourceId: number, signal?: AbortSignal) {
    const path = 'calendar/v1.0/meeting/meeting-resource-detail'
    return MeetingRoom.fromJson(await this.client.ask(path, { meetingResourceId }, { signal }))
  }

  async getByResourceAndDate(meetingResourceId: number, day: Date, signal?: AbortSignal) {
    const body = { meetingResourceId, date: dayText(day) }
    return Meeting.listFromJson(
      await this.client.ask('calendar/v1.0/meeting/by-resource-and-date', body, { signal }),
    )
  }

  async getTimeMeeting(meetingResourceId: number, day: Date, signal?: AbortSignal) {
    const body = { meetingResourceId, date: formatDayBound(day) }
    return BusyTime.listFromJson(await this.client.ask('calendar/v1.0/get-time-meeting', body, { signal }))
  }

  async getMeetingDetail(meetingId: number, signal?: AbortSignal) {
    const path = 'calendar/v1.0/meeting/meeting-detail'
    return Meeting.fromJson(await this.client.ask(path, { meetingId }, { signal }))
  }

  async bookMeeting(request: MeetingBookingRequest) {
    await this.client.ask('calendar/v1.0/meeting/book-meeting', request)
  }

  async editMeeting(request: MeetingBookingRequest) {
    await this.client.ask('calendar/v1.0/meeting/edit-meeting', request)
  }

  async cancelMeeting(meetingId: number) {
    await this.client.ask('calendar/v1.0/meeting/cancel-meeting', { meetingId })
  }

  /** Returns the leaders whose meetings people can look up. `type` is 1 for the person's unit, 2 for the whole bank. */
  async getManagers(type: 1 | 2, signal?: AbortSignal) {
    const path = 'meeting/v1.0/manager/list-manager'
    return UserInfo.listFromJson(await this.client.ask(path, { type }, { signal }))
  }

  /** Returns the meetings that these people preside over or take part in. Both days are included. */
  async getManagerMeetings(userIds: readonly number[], from: Date, to: Date, signal?: AbortSignal) {
    const body = { userIds, fromDate: dayText(from), toDate: dayText(to) }
    const query = { size: 1000, page: 0 }
    const page = await this.client.ask('meeting/v1.0/manager/list-meeting', body, { query, signal })
    return pageOf(Meeting, page).rows
  }

  /** Returns the positions that may see the schedules of the bank's leaders. */
  async findParameters(signal?: AbortSignal): Promise<readonly SystemParameter[]> {
    const path = 'sys/v1.0/parameters/find-by-codes'
    const found = await unlessRefused(this.client.ask(path, ['CODE_SYS_ROLE_LDNH'], { signal }), null)
    return SystemParameter.listFromJson(found ?? [])
  }
}

const dayText = (day: Date) => formatDate('yyyy-MM-dd', day)
