import { formatDate } from '../../models/dates'
import { type CategoryReport, ReportEntry, type ReportToOpen } from '../../services/reports/ReportEntry'
import { ReportRepository } from '../../services/reports/ReportRepository'
import { Loaded } from '../../state/Loaded'
import { perSession } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { beginAnew } from './homeFigures'

export const homeDashboard = perSession(() => new HomeDashboardController())

/** What several cards of the home page share: the report to the leaders of one day. Other figures are their card's. */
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

  /** Null for the latest one. */
  reportDayChosen(reportDay: Date | null) {
    this.emit(reportDay ? { reportDay, hasReport: true } : { reportDay })
    return this.report.load(reportDay)
  }

  homePulled() {
    return beginAnew(this.report, null, this.state.reportDay, (reportDay) => this.emit({ reportDay }))
  }

  /** On the tablet the report takes the place of the cards; null brings them back. */
  reportToggled(openReport: ReportToOpen | null) {
    this.emit({ openReport })
  }
}

interface HomeDashboardState {
  /** Null until somebody chooses one: then it is the latest day with a report. */
  readonly reportDay: Date | null
  /** Whether there has ever been one, or somebody looks for one. */
  readonly hasReport: boolean
  readonly openReport: ReportToOpen | null
}

/** A day that has no groups shows the former ones, with nothing in them. */
const groupsOf = (groups: readonly CategoryReport[], former: readonly CategoryReport[]) =>
  groups.length > 0 ? groups : former.map((group) => group.with({ count: 0, countPercent: 0 }))
