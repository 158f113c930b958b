import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'
import {
  DashboardReportAttachment,
  DashboardReportContent,
  type DashboardReportQuery,
} from './DashboardReportAttachment'
import { DashboardReportCatalogue } from './DashboardReportCatalogue'

/** Loads the reports on the bank's figures. Searches and pictures are read even if the reply has an error code. */
export class DashboardReportRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  async getInitData(signal?: AbortSignal) {
    return DashboardReportCatalogue.fromJson(
      await this.client.ask('dashboard/v1.0/init-data', undefined, { signal }),
    )
  }

  async search(query: DashboardReportQuery, signal?: AbortSignal) {
    const reply = await this.client.post('dashboard/v1.0/search', query, { signal })
    return DashboardReportAttachment.listFromJson(reply.decodedData())
  }

  async getAttachment(report: DashboardReportAttachment, signal?: AbortSignal) {
    const reply = await this.client.post('dashboard/v1.0/attachment', report, { signal })
    return DashboardReportContent.fromJson(reply.decodedData())
  }
}
