import { formatDate } from '../../../models/dates'
import {
  type DashboardReportAttachment,
  DashboardReportQuery,
} from '../../../services/dashboard/DashboardReportAttachment'
import type { DashboardGroup, ReportLevelOption } from '../../../services/dashboard/DashboardReportCatalogue'
import { DashboardReportRepository } from '../../../services/dashboard/DashboardReportRepository'
import { Loaded } from '../../../state/Loaded'
import { PagedList } from '../../../state/PagedList'
import { StateController } from '../../../state/StateController'
import { allTypes, withType } from './reportTypes'

/** Holds the report pictures and their filter. A change of the filter has no effect before `searchRequested`. */
export class DashboardReportController extends StateController<DashboardReportState> {
  readonly reports = this.own(
    new PagedList({
      load: async ({ page, size }, query: DashboardReportQuery, signal) => ({
        rows: await this.repository.search(query.with({ startRecord: page * size }), signal),
      }),
      idOf: ({ id }) => id,
      pageSize: 10,
    }),
  )
  readonly catalogue = this.own(new Loaded((signal) => this.repository.getInitData(signal)))
  readonly #fetched = new Set<number>()

  constructor(private readonly repository = new DashboardReportRepository()) {
    super({ ...nothingChosen, pictures: new Map() })
  }

  loadRequested() {
    return Promise.all([this.filterReset(), this.catalogue.show()])
  }

  levelChosen(level: ReportLevelOption) {
    this.emit({ level })
  }

  periodChosen(period: DashboardGroup) {
    this.emit({ period, typeIds: allTypes })
  }

  typeTicked(typeId: number, isTicked: boolean) {
    const { period, typeIds } = this.state
    this.emit({ typeIds: withType(period?.dashboardTypes ?? [], typeIds, typeId, isTicked) })
  }

  dayChosen(day: Date) {
    this.emit({ day })
  }

  monthChosen(month: Date) {
    this.emit({ month })
  }

  filterReset() {
    this.emit(nothingChosen)
    return this.searchRequested()
  }

  searchRequested() {
    const { level, period, typeIds } = this.state
    return this.reports.load(
      new DashboardReportQuery({
        destOrganizationId: level?.id,
        dashboardGroupId: period?.groupId,
        dashboardTypes: typeIds,
        reportDate: chosenDate(this.state),
      }),
    )
  }

  /** Loads each picture once. If that fails, it is loaded again when its report is next shown. */
  async pictureNeeded(report: DashboardReportAttachment) {
    const { id } = report
    if (this.#fetched.has(id)) return
    this.#fetched.add(id)
    const content = await this.repository.getAttachment(report, this.ending).catch(() => null)
    if (!content) this.#fetched.delete(id)
    this.#keepPicture(id, pictureAddress(content?.strData ?? ''))
  }

  pictureUnreadable({ id }: DashboardReportAttachment) {
    this.#keepPicture(id, '')
  }

  #keepPicture(id: number, picture: string) {
    this.emit({ pictures: new Map(this.state.pictures).set(id, picture) })
  }
}

export interface DashboardReportState {
  readonly level: ReportLevelOption | null
  readonly period: DashboardGroup | null
  /** The ids of the chosen types, or only -1 for all types. */
  readonly typeIds: readonly number[]
  readonly day: Date | null
  readonly month: Date | null
  /** Data URIs by the id of the report. "" if there is no picture. */
  readonly pictures: ReadonlyMap<number, string>
}

export const isMonthly = (period: DashboardGroup | null) => period?.groupId === 2

/** Returns the chosen date in the form that is shown and sent. "" if none is chosen. */
export function chosenDate({ period, day, month }: DashboardReportState) {
  if (isMonthly(period)) return month ? formatDate('MM/yyyy', month) : ''
  return day ? formatDate('dd/MM/yyyy', day) : ''
}

/** Returns a data URI. Some pictures come without its beginning, "data:image/png;base64,". */
function pictureAddress(data: string) {
  if (data === '' || data.startsWith('data:image/')) return data
  return `data:image/png;base64,${data.split('base64,').at(-1)}`
}

const nothingChosen = { level: null, period: null, typeIds: allTypes, day: null, month: null }
