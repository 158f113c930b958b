import { Logger } from '../../../platform/Logger'
import { RemoteCaChannel } from '../../../platform/RemoteCaChannel'
import { CloudCaRepository } from '../../../services/certificates/CloudCaRepository'
import { RemoteCaRepository } from '../../../services/certificates/RemoteCaRepository'
import type { CloudCaDevice } from '../../../services/certificates/UserCaCertificates'
import { DeviceInfo } from '../../../services/device/DeviceInfo'
import { SessionStore } from '../../../state/Session'
import { StateController } from '../../../state/StateController'
import { send } from '../../../ui_kit/busy/send'
import { whileBusy } from '../../../ui_kit/busy/whileBusy'
import { Countdown } from '../../../ui_kit/codes/Countdown'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'
import { bareNumber } from './bareNumber'
import { cloudErrorText } from './cloudErrors'
import { answerOf, hasAgreed, requestFor } from './component'

/** "update" registers a lapsed device anew. */
export type DeviceOperation = 'register' | 'update' | 'unregister'

/**
 * Registers this device with the cloud's authority, or removes one: the account's owner proves it by a one-time
 * password. The notice tells whether it was done.
 */
export class CloudCaDeviceController extends StateController<CloudCaDeviceState, boolean> {
  readonly countdown = this.own(new Countdown())
  #otpType = ''

  constructor(
    readonly operation: DeviceOperation,
    /** The one to remove, also a lapsed registration of this device. */
    private readonly device: CloudCaDevice | null,
    private readonly repository = new CloudCaRepository(),
  ) {
    super({ step: 'account', account: '', sentTo: '', otp: '', error: '' })
  }

  accountChanged = (account: string) => this.emit({ account, error: '' })
  otpChanged = (otp: string) => this.emit({ otp })

  accountSubmitted = this.single(async () => {
    const { device } = this
    if (device) {
      const { isDone } = await this.#ask(() => this.repository.requestRemoveDevice(device.deviceIdVT))
      if (!isDone) return
    }
    await this.#requestOtp()
  })

  otpRequested = this.single(() => this.#requestOtp())

  otpSubmitted = this.single(async () => {
    const { account: userId, otp } = this.state
    const { value: token } = await this.#ask(() =>
      this.repository.verifyOtp({ userId, otp, otpType: this.#otpType }),
    )
    if (!token) return this.emit({ otp: '' })
    const { ending } = SessionStore.current
    const isDone = await whileBusy(() => this.#finish(token.accessToken))
    if (ending.aborted) return
    const [done, failed] =
      this.operation === 'unregister'
        ? (['delete_device_success', 'delete_device_fail'] as const)
        : (['register_device_success', 'register_device_fail'] as const)
    showStatusToast(isDone ? 'success' : 'error', translate(isDone ? done : failed))
    this.notify(isDone)
  })

  async #requestOtp() {
    const { value } = await this.#ask(() => this.repository.requestOtp(this.state.account))
    if (!value) return
    this.#otpType = value.otpType
    this.emit({ step: 'password', sentTo: value.sentTo, otp: '' })
    this.countdown.start(60)
  }

  /** What goes wrong stands in the sheet. */
  async #ask<Value>(call: () => Promise<Value>) {
    this.emit({ error: '' })
    const outcome = await send(call, { success: '', failure: '', unclear: () => '' })
    if (!outcome.isDone) this.emit({ error: cloudErrorText(outcome) })
    return outcome
  }

  async #finish(token: string) {
    try {
      if (this.device && !(await this.#remove(this.device))) return false
      if (this.operation === 'unregister') return true
      const entry = await answerOf(RemoteCaChannel.registerDevice(requestFor(token)))
      return hasAgreed(entry) && (await this.#save())
    } catch (error) {
      Logger.info('CloudCaDevice', error)
      return false
    }
  }

  /** The authority knows the device by now: the bank learns which one it is. */
  async #save() {
    const [deviceIdVT, { deviceId, deviceName, deviceModel }] = await Promise.all([
      RemoteCaChannel.getDevice(),
      DeviceInfo.collect(),
    ])
    const device = {
      userId: bareNumber(this.state.account),
      deviceIdVT,
      deviceIdOrsa: deviceId,
      deviceName: [deviceName, deviceModel].filter(Boolean).join('_'),
    }
    return this.#change(
      () => this.repository.saveDevice(device),
      (numbers) => numbers.includes(deviceIdVT),
    )
  }

  #remove({ deviceIdVT }: CloudCaDevice) {
    return this.#change(
      () => this.repository.removeDevice(deviceIdVT),
      (numbers) => !numbers.includes(deviceIdVT),
    )
  }

  /** Without a word: people are told how it ended. `isDone` is given the numbers of the registered devices. */
  async #change(call: () => Promise<void>, isDone: (numbers: readonly string[]) => boolean) {
    const outcome = await send(call, {
      success: '',
      failure: '',
      unclear: () => '',
      async isDone(signal) {
        const { cloudCaSummary } = await new RemoteCaRepository().getCertificates(signal)
        return isDone(cloudCaSummary.devices.map(({ deviceIdVT }) => deviceIdVT))
      },
    })
    return outcome.isDone
  }
}

interface CloudCaDeviceState {
  readonly step: 'account' | 'password'
  readonly account: string
  /** Where the one-time password went. */
  readonly sentTo: string
  readonly otp: string
  /** Why the last step failed. */
  readonly error: string
}
