import { startOfISOWeek } from 'date-fns'
import { bankNow } from '../../../models/dates'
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
    new Loaded(async (signal, { monday }: WeekQuery): Promise<VacationWeek> => {
      // Read the search text here, so that "try again" also uses what people have typed since.
      const keyword = this.#keyword
      const [entries, comments] = await Promise.all([
        this.vacations.search(monday, keyword, signal),
        this.vacations.listComments(monday, signal),
      ])
      return { keyword, groups: groupEntriesByEmployee(entries), comments: newestFirst(comments) }
    }),
  )

  constructor(
    day = bankNow(),
    readonly vacations = new VacationRepository(),
  ) {
    super({ day, keyword: '' })
  }

  get monday() {
    return startOfISOWeek(this.state.day)
  }

  /**
   * Loads the week that contains `day`, by default the week on the screen. The text in the search field filters the
   * entries.
   */
  weekRequested(day = this.state.day) {
    this.emit({ day })
    return this.week.load({ monday: this.monday, keyword: this.#keyword })
  }

  /**
   * Loads an entry again. The bank only returns whole weeks, so this searches the week on the screen and that of
   * `wantedDay`, to which the entry may have been moved. Returns undefined if the entry is gone, and null if that is
   * unknown. In both cases people see a message.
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

  /** Sends a change of the calendar, and then reloads the week. */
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
  readonly keyword: string
}

interface WeekQuery {
  readonly monday: Date
  readonly keyword: string
}

export interface VacationWeek {
  /** The search text for which the entries were loaded. */
  readonly keyword: string
  readonly groups: readonly VacationWorkGroup[]
  /** Begins with the newest comment. */
  readonly comments: readonly VacationWorkComment[]
}
