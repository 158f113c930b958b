import { isCancelled } from '../../../platform/isCancelled'
import { PromulgationRepository } from '../../../services/documents/PromulgationRepository'
import { SessionStore } from '../../../state/Session'
import { StateController } from '../../../state/StateController'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'
import {
  faultsOf,
  type PromulgationFacts,
  type PromulgationValues,
  promulgationOf,
  startingValues,
  withChange,
} from './values'

/** What is filled in to promulgate a text. */
export class PromulgationController extends StateController<PromulgationState> {
  constructor(
    readonly facts: PromulgationFacts,
    private readonly service = new PromulgationRepository(),
  ) {
    super({ values: startingValues(facts), isChanged: false, faults: [], isNumbering: false })
  }

  changed(change: Partial<PromulgationValues>) {
    const { values } = this.state
    const isSame = Object.entries(change).every(
      ([field, value]) => values[field as keyof PromulgationValues] === value,
    )
    if (isSame) return
    this.emit({ values: withChange(values, change, this.facts), isChanged: true })
    // A number that somebody has typed stays.
    if ('registerNumber' in change) this.emit({ isNumbering: false })
    if (change.securityId) void this.#askNumber(change.securityId)
  }

  /** The request, once everything is as it should be. */
  checked() {
    const faults = faultsOf(this.state.values, this.facts)
    this.emit({ faults })
    if (faults[0]) showErrorToast(translate(faults[0]))
    return faults.length === 0 && promulgationOf(this.state.values, this.facts)
  }

  /** Each security level is numbered by itself. */
  readonly #askNumber = this.latest(async (signal, securityId: number) => {
    this.emit({ isNumbering: true })
    const { organizationId } = SessionStore.current.user
    try {
      const registerNumber = await this.service.getRegisterNumber(organizationId, securityId, signal)
      if (signal.aborted || !this.state.isNumbering) return
      this.emit({ values: withChange(this.state.values, { registerNumber }, this.facts) })
    } catch (error) {
      if (signal.aborted || isCancelled(error) || !this.state.isNumbering) return
      StateController.observer?.failed(this, error)
      showErrorToast(translate('unknown'))
    }
    this.emit({ isNumbering: false })
  })
}

interface PromulgationState {
  readonly values: PromulgationValues
  /** By the person. */
  readonly isChanged: boolean
  readonly faults: readonly TextKey[]
  /** The register number is on its way. */
  readonly isNumbering: boolean
}
