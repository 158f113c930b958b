import type { StaffContact } from '../../../services/people/StaffContact'
import { SigningRepository } from '../../../services/sign/SigningRepository'
import { StateController } from '../../../state/StateController'
import { send } from '../../../ui_kit/busy/send'
import { translate } from '../../../ui_kit/texts/LanguageController'

/** Hands a flash signature to colleagues: they are found one by one, and a comment may go with it. */
export class FlashSignController extends StateController<FlashSignState> {
  constructor(
    private readonly textId: number,
    private readonly repository = new SigningRepository(),
  ) {
    super(start)
  }

  personPicked(person: StaffContact) {
    this.emit({ people: [...this.state.people, person], step: 'handover', hasPicked: true })
  }

  personRemoved(person: StaffContact) {
    this.emit({ people: this.state.people.filter((each) => each !== person) })
  }

  commentChanged(comment: string) {
    this.emit({ comment })
  }

  stepChanged(step: FlashSignState['step']) {
    this.emit({ step })
  }

  startedOver() {
    this.emit(start)
  }

  /** True when the bank has it. */
  sendRequested() {
    const { comment, people: userInfos } = this.state
    return send(() => this.repository.transferUserSign({ textId: this.textId, comment, userInfos }), {
      success: translate('swap_flash_sign_success'),
      failure: (refusal) => refusal?.message || translate('unknown'),
    })
  }
}

interface FlashSignState {
  readonly step: 'search' | 'handover'
  readonly people: readonly StaffContact[]
  readonly comment: string
  /** From then on the search leads back to the handover, whoever is left there. */
  readonly hasPicked: boolean
}

const start: FlashSignState = { step: 'search', people: [], comment: '', hasPicked: false }
