import { isCancelled } from '../../../platform/isCancelled'
import { PromulgationRepository } from '../../../services/documents/PromulgationRepository'
import { FormController } from '../../../shared/forms/FormController'
import { SessionStore } from '../../../state/Session'
import { StateController } from '../../../state/StateController'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'
import {
  faultsOf,
  type PromulgationFacts,
  type PromulgationValues,
  startingValues,
  withChange,
} from './values'

/** Holds the form that promulgates a text, and loads its register number. */
export class PromulgationController extends StateController<PromulgationState> {
  readonly form: FormController<PromulgationValues>

  constructor(
    readonly facts: PromulgationFacts,
    private readonly service = new PromulgationRepository(),
  ) {
    super({ isNumbering: false })
    this.form = this.own(
      new FormController(startingValues(facts), {
        faultsOf: (values) => faultsOf(values, facts),
        follow: (values, changes) => withChange(values, changes, facts),
      }),
    )
  }

  /**
   * Called when the session has expired, with what the person had changed. If that affects the official numbers,
   * nothing returns, because another document may have these numbers by now.
   */
  restored = (changes: Partial<PromulgationValues>) => {
    if (numbering.some((key) => key in changes)) return
    // People choose the book again, because the text may belong in another one by now.
    this.form.restored({ ...changes, ...('releaseId' in changes && { releaseId: null }) })
  }

  changed = (changes: Partial<PromulgationValues>) => {
    const { securityId } = this.form.state.values
    this.form.changed(changes)
    // When people type a number, a number that is still loading is ignored.
    if ('registerNumber' in changes) this.emit({ isNumbering: false })
    if (changes.securityId && changes.securityId !== securityId) void this.#askNumber(changes.securityId)
  }

  /** Loads the next register number. Each security level has its own numbers. */
  readonly #askNumber = this.latest(async (signal, securityId: number) => {
    this.emit({ isNumbering: true })
    const { organizationId } = SessionStore.current.user
    try {
      const registerNumber = await this.service.getRegisterNumber(organizationId, securityId, signal)
      if (signal.aborted || !this.state.isNumbering) return
      this.form.changed({ registerNumber })
    } catch (error) {
      if (signal.aborted || isCancelled(error) || !this.state.isNumbering) return
      StateController.observer?.failed(this, error)
      showErrorToast(translate('unknown'))
    }
    this.emit({ isNumbering: false })
  })
}

/** The official numbers, and the fields on which they depend. */
const numbering = ['registerNumber', 'symbol', 'arrivalNumber', 'securityId', 'typeId', 'bookId']

interface PromulgationState {
  /** Whether the register number is loading. */
  readonly isNumbering: boolean
}
