import { DashboardRepository } from '../../services/dashboard/DashboardRepository'
import { periodOf } from '../../services/dashboard/periods'
import { beginAnew } from '../../shared/home/homeFigures'
import { Loaded } from '../../state/Loaded'
import { StateController } from '../../state/StateController'

/**
 * Loads how many documents were processed in each month of a year. The reply also tells whether the person sees the
 * management's figures.
 */
export class ProcessedCountsController extends StateController<ProcessedCountsState> {
  readonly counts = this.own(
    new Loaded(async (signal, period: number) => {
      const counts = await this.dashboard.getSlaCountText(periodOf(period).year, signal)
      this.emit({ seesManagement: counts.isShown })
      return counts
    }),
  )

  constructor(private readonly dashboard = new DashboardRepository()) {
    super({ period: 1, seesManagement: false })
  }

  periodChosen(period = this.state.period) {
    this.emit({ period })
    return this.counts.load(period)
  }

  homePulled() {
    return beginAnew(this.counts, 1, this.state.period, (period) => this.emit({ period }))
  }
}

interface ProcessedCountsState {
  /** 1 for the present half-year, 2 for the one before it, and so on. */
  readonly period: number
  readonly seesManagement: boolean
}
