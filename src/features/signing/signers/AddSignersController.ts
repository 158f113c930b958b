import { equal } from '../../../models/equality'
import { groupStepsByParallelLevel } from '../../../services/documents/groupStepsByParallelLevel'
import type { StaffContact } from '../../../services/people/StaffContact'
import type { SignerNode } from '../../../services/sign/SignerNode'
import { SigningRepository } from '../../../services/sign/SigningRepository'
import { foundInText } from '../../../shared/signtext/foundInText'
import { StateController } from '../../../state/StateController'
import { send } from '../../../ui_kit/busy/send'
import type { RouteTable } from '../../../ui_kit/navigator/routes'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'
import {
  type DropPlace,
  endsInGroup,
  membersOf,
  moved,
  type Steps,
  signerGroups,
  without,
  withSigner,
} from './signerSteps'

export class AddSignersController extends StateController<AddSignersState> {
  constructor(
    readonly given: RouteTable['AddSignersPicker']['args'],
    private readonly repository = new SigningRepository(),
  ) {
    super({ steps: given.signers, isSearching: false })
  }

  get hasChanges() {
    return !equal(signerGroups(this.state.steps), signerGroups(this.given.signers))
  }

  searchShown(isSearching: boolean) {
    // If it is the last signer's turn, nobody can be added: it is too late to sign before them, and nobody may sign
    // after them.
    const isLate = this.given.keepLastSignerLast && this.state.steps.at(-1)?.isPending === false
    if (isSearching && isLate) return refuse()
    this.emit({ isSearching })
  }

  personPicked(person: StaffContact) {
    this.emit({
      steps: withSigner(this.state.steps, person, this.given.keepLastSignerLast),
      isSearching: false,
    })
  }

  signerDropped(signer: SignerNode, place: DropPlace) {
    const { steps } = this.state
    const { keepLastSignerLast, parallelMode } = this.given
    const isOfLastStep = steps.slice(-1).flatMap(membersOf).includes(place.target)
    if (keepLastSignerLast && isOfLastStep && place.side !== 'before') return refuse()
    this.#change(moved(steps, signer, place, parallelMode))
  }

  signerRemoved(signer: SignerNode) {
    this.#change(without(this.state.steps, signer))
  }

  /** Returns true if the bank has the new order. */
  async sendRequested() {
    const { text } = this.given
    const order = { textId: text.textId, signerGroups: signerGroups(this.state.steps) }
    const { isDone } = await send(order, () => this.repository.addSigners(order), {
      success: translate('add_member_sign_success'),
      ...foundInText(text, async (text) => {
        const steps = groupStepsByParallelLevel((await text.signInfo()).approvalSign)
        const toSign = steps.filter((group) => group.some(({ state }) => state !== 4))
        return equal(idsOf(toSign.slice(-order.signerGroups.length)), idsOf(order.signerGroups))
      }),
    })
    return isDone
  }

  #change(steps: Steps) {
    const { signers, parallelMode } = this.given
    if (parallelMode && endsInGroup(steps) && !endsInGroup(signers)) return refuse()
    this.emit({ steps })
  }
}

const idsOf = (groups: readonly (readonly { readonly empVhrId: number }[])[]) =>
  groups.map((group) => group.map(({ empVhrId }) => empVhrId))

const refuse = () => showErrorToast(translate('can_not_nested_last_item'))

interface AddSignersState {
  readonly steps: Steps
  readonly isSearching: boolean
}
