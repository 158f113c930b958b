import { afterSeen } from '../../platform/afterSeen'
import { Logger } from '../../platform/Logger'
import type { EcardData } from '../../services/ecard/EcardReply'
import { EcardRepository } from '../../services/ecard/EcardRepository'
import { SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { Countdown } from '../../ui_kit/codes/Countdown'

/** The e-card on the screen. Its codes are valid for seconds only, and then it is loaded again. */
export class EcardController extends StateController<{ readonly data: EcardData }, 'failed'> {
  readonly countdown = this.own(new Countdown())

  constructor(
    data: EcardData,
    private readonly ecards: Pick<EcardRepository, 'getData'> = new EcardRepository(),
  ) {
    super({ data })
    this.countdown.onNotice(() => void this.renewRequested())
  }

  cardShown() {
    this.#countFrom(this.state.data)
  }

  /** Loads the card again. Returns true after a reply, even if it contains no new card. */
  renewRequested = this.single(async (signal) => {
    // If people refresh the card early, the countdown hasn't ended yet. Show 0 until the new card comes.
    this.countdown.start(0)
    // Wait until people see the page. After the session has expired, a notice covers the card, so it isn't loaded.
    if (globalThis.document?.hidden) await new Promise<void>((seen) => afterSeen(0, seen))
    if (signal.aborted || SessionStore.current.isExpired) return false
    const { data } = this.state
    try {
      const renewed = await this.ecards.getData(data.userName)
      this.emit({ data: renewed ?? data })
      this.#countFrom(renewed)
      return true
    } catch (error) {
      Logger.info('EcardController', error)
      this.notify('failed')
      return false
    }
  })

  /** A card without a time, or with none left, is renewed after five seconds. */
  #countFrom(data: EcardData | undefined) {
    const seconds = data?.expiredTime ?? 0
    this.countdown.start(seconds > 0 ? seconds : 5)
  }
}
