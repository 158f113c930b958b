import type { StaffContact } from '../../../services/people/StaffContact'
import { SigningRepository } from '../../../services/sign/SigningRepository'
import { foundInText, type NamedText } from '../../../shared/signtext/foundInText'
import { StateController } from '../../../state/StateController'
import { send } from '../../../ui_kit/busy/send'
import { translate } from '../../../ui_kit/texts/LanguageController'

/** Hands a "flash signature", the initialling of a text, to colleagues. People search for them one by one. */
export class FlashSignController extends StateController<FlashSignState> {
  constructor(
    private readonly text: NamedText,
    private readonly repository = new SigningRepository(),
  ) {
    super(start)
  }

  /** Called when the session has expired, with the state that the form had then. */
  restored = (state: FlashSignState) => this.emit({ ...state, step: 'handover' })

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

  /** Returns true if the bank has made the change. */
  async sendRequested() {
    const { comment, people: userInfos } = this.state
    const handover = { textId: this.text.textId, comment, userInfos }
    const { isDone } = await send(handover, () => this.repository.transferUserSign(handover), {
      success: translate('swap_flash_sign_success'),
      ...foundInText(
        this.text,
        async (text) => {
          const { flashesSign } = await text.signInfo()
          return userInfos.every(({ staffId }) => flashesSign.some(({ empVhrId }) => empVhrId === staffId))
        },
        userInfos,
      ),
    })
    return isDone
  }
}

interface FlashSignState {
  readonly step: 'search' | 'handover'
  readonly people: readonly StaffContact[]
  readonly comment: string
  /** Whether anybody was ever picked. If so, "back" returns from the search to the handover, even if nobody is left. */
  readonly hasPicked: boolean
}

const start: FlashSignState = { step: 'search', people: [], comment: '', hasPicked: false }
