import { bankNow, formatDayBound, latestDays } from '../../models/dates'
import { int } from '../../models/record'
import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'
import type { MissionType } from '../missions/MissionCatalog'
import { MissionStatistics, MonthlyStatistics, OrgPerformStatistics } from '../missions/MissionStatistics'
import { DocumentCountModel } from './DocumentCountModel'
import { SlaChart } from './SlaChart'
import { SlaTextCounts } from './SlaTextCounts'
import { TextCounters } from './TextCounters'

/** Loads the figures of the home page. */
export class DashboardRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** Counts the documents to sign that concern the person. */
  async countTexts(signal?: AbortSignal) {
    return TextCounters.fromJson(await this.client.ask('sign/v1.0/home/text-count-v2', undefined, { signal }))
  }

  /**
   * Counts the documents to sign of other people. `type` is 1 for the leaders whom the person assists, 2 for the
   * person's assistants.
   */
  async countTextsSupport(type: 1 | 2, signal?: AbortSignal) {
    const body = { type, ...latestDays() }
    return TextCounters.fromJson(
      await this.client.ask('sign/v1.0/home/text-count-v2/support', body, { signal }),
    )
  }

  /**
   * Counts the documents that will soon have to be signed. With `comingSoonType`, counts those of the leaders whom the
   * person assists.
   */
  async countForthcoming(comingSoonType: boolean, signal?: AbortSignal) {
    const everything = { areaIds: [], typeIds: [], keyword: '', priorities: [-1] }
    const body = { ...everything, ...latestDays(), comingSoonType }
    const count = await this.client.ask('sign/v1.0/home/text-count-forthcoming', body, { signal })
    return int().read(count, 'text-count-forthcoming')
  }

  async getSla(year: number, signal?: AbortSignal) {
    return SlaChart.fromJson(await this.client.ask('sign/v1.0/sla', { year }, { signal }))
  }

  async getSlaCountText(year: number, signal?: AbortSignal) {
    const body = { leaderYear: year, assistantYear: year }
    return SlaTextCounts.fromJson(await this.client.ask('text/v1.0/sla/count-text', body, { signal }))
  }

  async countDocument(signal?: AbortSignal) {
    return DocumentCountModel.fromJson(
      await this.client.ask('document/v1.0/count-document', undefined, { signal }),
    )
  }

  /** Counts the meeting rooms that are free today. */
  async countEmptyMeeting(signal?: AbortSignal) {
    const body = { date: formatDayBound(bankNow()) }
    const options = { signal, parse: Number }
    return Number(await this.client.ask('calendar/v1.0/count-empty-meeting', body, options)) || 0
  }

  /**
   * Counts the missions of the person's unit. With `areAssigned`, it counts those that the unit has assigned to others.
   */
  async getCountDashboardTask(query: MissionQuery, areAssigned: boolean, signal?: AbortSignal) {
    const path = areAssigned ? 'mission/v1.0/dashboard' : 'mission/v1.0/org-perform/dashboard'
    return MissionStatistics.fromJson(await this.client.ask(path, missionBody(query), { signal }))
  }

  async getDataChartTaskMonthly(query: MissionQuery, areAssigned: boolean, signal?: AbortSignal) {
    const path = areAssigned ? 'mission/v1.0/dashboard-monthly' : 'mission/v1.0/org-perform/dashboard-monthly'
    return MonthlyStatistics.listFromJson(await this.client.ask(path, missionBody(query), { signal }))
  }

  /** Counts the assigned missions by the units that perform them. */
  async getDataChartTaskOrg(query: MissionQuery, signal?: AbortSignal) {
    return OrgPerformStatistics.listFromJson(
      await this.client.ask('mission/v1.0/dashboard-org', missionBody(query), { signal }),
    )
  }
}

export interface MissionQuery {
  /** An empty list means all types. */
  readonly missionTypes: readonly MissionType[]
  readonly fromDate: Date
  readonly toDate: Date
}

const missionBody = ({ missionTypes, fromDate, toDate }: MissionQuery) => ({
  missionTypes: missionTypes.map(({ missionTypeId }) => missionTypeId),
  fromDate: formatDayBound(fromDate),
  toDate: formatDayBound(toDate, { isEnd: true }),
})
