import { formatDate } from '../../models/dates'
import { type CategoryReport, ReportEntry, type ReportToOpen } from '../../services/reports/ReportEntry'
import { ReportRepository } from '../../services/reports/ReportRepository'
import { Loaded } from '../../state/Loaded'
import { perSession } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { beginAnew } from './homeFigures'

export const homeDashboard = perSession(() => new HomeDashboardController())

/**
 * The report to the leaders on one day. Several cards of the home page show parts of it. The other cards load their own
 * figures.
 */
export class HomeDashboardController extends StateController<HomeDashboardState> {
  readonly report = this.own(
    new Loaded(async (signal, day: Date | null) => {
      const entry = await this.reports.getReportNoteCount(day && formatDate('yyyy-MM-dd', day), signal)
      if (!day) this.emit({ hasReport: Boolean(entry.reportDate) })
      this.#reported = entry.with({
        textGroups: groupsOf(entry.textGroups, this.#reported.textGroups),
        organGroups: groupsOf(entry.organGroups, this.#reported.organGroups),
      })
      return this.#reported
    }),
  )
  #reported = new ReportEntry()

  constructor(private readonly reports = new ReportRepository()) {
    super({ reportDay: null, hasReport: false, openReport: null })
  }

  /** Null loads the latest report. */
  reportDayChosen(reportDay: Date | null) {
    this.emit(reportDay ? { reportDay, hasReport: true } : { reportDay })
    return this.report.load(reportDay)
  }

  homePulled() {
    return beginAnew(this.report, null, this.state.reportDay, (reportDay) => this.emit({ reportDay }))
  }

  /** On tablets an open report replaces the cards. Null brings them back. */
  reportToggled(openReport: ReportToOpen | null) {
    this.emit({ openReport })
  }
}

interface HomeDashboardState {
  /** Null until people choose a day. Until then the latest report is shown. */
  readonly reportDay: Date | null
  /** Whether there is any report. Also true once people have chosen a day. */
  readonly hasReport: boolean
  readonly openReport: ReportToOpen | null
}

/** If a report has no groups, returns the groups of the previous report, with 0 documents each. */
const groupsOf = (groups: readonly CategoryReport[], former: readonly CategoryReport[]) =>
  groups.length > 0 ? groups : former.map((group) => group.with({ count: 0, countPercent: 0 }))
