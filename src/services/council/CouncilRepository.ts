import { formatDate } from '../../models/dates'
import { type PageRequest, pageOf } from '../../models/paging'
import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'
import { CouncilRecord, CouncilRecordInfo, MeetingRecordFile } from './CouncilRecord'

/** The records of the administrative council's meetings. */
export class CouncilRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  async findMeetingRecords({ page, size }: PageRequest, search: CouncilSearch, signal?: AbortSignal) {
    const path = 'calendar/v1.0/administrative-council/find-meeting-record'
    const body = {
      keyword: search.keyword,
      fileName: null,
      committeeCouncilId: null,
      fromDate: formatDate('yyyy-MM-dd', search.fromDate),
      toDate: formatDate('yyyy-MM-dd', search.toDate),
      isWeb: 0,
    }
    return pageOf(CouncilRecord, await this.client.ask(path, body, { query: { page, size }, signal }))
  }

  async getRecordInfo(id: number, signal?: AbortSignal) {
    const path = 'calendar/v1.0/administrative-council/detail-meeting-record-info'
    return CouncilRecordInfo.fromJson(await this.client.ask(path, id, { signal }))
  }

  async getRecordFiles(id: number, signal?: AbortSignal) {
    const path = 'calendar/v1.0/administrative-council/detail-meeting-record-file'
    return MeetingRecordFile.listFromJson(await this.client.ask(path, id, { signal }))
  }
}

export interface CouncilSearch {
  readonly keyword: string
  readonly fromDate: Date
  readonly toDate: Date
}
