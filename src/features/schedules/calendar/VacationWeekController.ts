import { startOfISOWeek } from 'date-fns'
import { equal } from '../../../models/equality'
import { VacationRepository } from '../../../services/schedules/VacationRepository'
import type { VacationWorkComment, VacationWorkEntry } from '../../../services/schedules/VacationWork'
import { Loaded } from '../../../state/Loaded'
import { StateController } from '../../../state/StateController'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { send, type Told } from '../../../ui_kit/busy/send'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'
import { groupEntriesByEmployee, newestFirst, type VacationWorkGroup } from './rules'

/** One week of the leaders' work and vacation. */
export class VacationWeekController extends StateController<VacationWeekState> {
  readonly week = this.own(
    new Loaded(async (signal, { monday }: WeekQuestion): Promise<VacationWeek> => {
      // "Try again", too, takes what has been typed since.
      const keyword = this.#keyword
      const [entries, comments] = await Promise.all([
        this.vacations.search(monday, keyword, signal),
        this.vacations.listComments(monday, signal),
      ])
      return { keyword, groups: groupEntriesByEmployee(entries), comments: newestFirst(comments) }
    }),
  )

  constructor(
    day = new Date(),
    readonly vacations = new VacationRepository(),
  ) {
    super({ day, keyword: '' })
  }

  get monday() {
    return startOfISOWeek(this.state.day)
  }

  /** The week that the day is in, or again the one on the screen. What has been typed counts from now on. */
  weekRequested(day = this.state.day) {
    this.emit({ day })
    return this.week.load({ monday: this.monday, keyword: this.#keyword })
  }

  /**
   * An entry of this week as the bank has it now. It can be asked for by weeks alone: here, and where the person wants to move
   * it, or has already. Undefined when it isn't there, null when nobody can tell: the person learns of both.
   */
  async entryNow(shown: VacationWorkEntry, wantedDay: Date | null = null) {
    const find = async () => {
      for (const day of [this.state.day, wantedDay ?? this.state.day]) {
        const entries = await this.vacations.search(startOfISOWeek(day), '')
        const found = entries.find((each) => each.calendarVacationWorkId === shown.calendarVacationWorkId)
        if (found) return found
      }
    }
    const entry = await lookUp(find, translate('error_data'))
    if (entry === null) return null
    if (!entry) showErrorToast(translate('schedule_gone'))
    if (!equal(entry, shown)) void this.weekRequested()
    return entry
  }

  /** Makes the bank change something in the calendar. */
  async changeRequested(request: unknown, call: () => Promise<void>, told: Told<void>) {
    const { isDone } = await send(request, call, { ...told, changed: () => void this.weekRequested() })
    return isDone
  }

  keywordTyped(keyword: string) {
    this.emit({ keyword })
  }

  get #keyword() {
    return this.state.keyword.trim()
  }
}

interface VacationWeekState {
  /** Any day of the week on the screen. */
  readonly day: Date
  /** As it stands in the search field. */
  readonly keyword: string
}

interface WeekQuestion {
  readonly monday: Date
  readonly keyword: string
}

export interface VacationWeek {
  /** What the entries were searched for. */
  readonly keyword: string
  readonly groups: readonly VacationWorkGroup[]
  /** The newest first. */
  readonly comments: readonly VacationWorkComment[]
}
