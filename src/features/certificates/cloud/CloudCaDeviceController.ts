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

/** "update" renews an expired registration. */
export type DeviceOperation = 'register' | 'update' | 'unregister'

/**
 * Registers this device at Viettel Cloud CA, or removes a device there. The owner of the account confirms this with a
 * one-time password. The notice "ended" closes the sheet, even if the last step has failed.
 */
export class CloudCaDeviceController extends StateController<CloudCaDeviceState, 'ended'> {
  readonly countdown = this.own(new Countdown())
  #otpType = ''

  constructor(
    readonly operation: DeviceOperation,
    /** The registration to remove, such as an expired one of this device. Null if there is none. */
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
    if (this.operation !== 'unregister') this.emit({ step: 'device' })
    await whileBusy(() => this.#finish(token.accessToken))
    this.notify('ended')
  })

  async #requestOtp() {
    const { value } = await this.#ask(() => this.repository.requestOtp(this.state.account))
    if (!value) return
    this.#otpType = value.otpType
    this.emit({ step: 'password', sentTo: value.sentTo, otp: '' })
    this.countdown.start(60)
  }

  /** A failure is shown in the sheet, not in a toast. */
  async #ask<Value>(call: () => Promise<Value>) {
    this.emit({ error: '' })
    const outcome = await send(null, call, { success: '', failure: '', unclear: () => '' })
    if (!outcome.isDone) this.emit({ error: cloudErrorText(outcome.refusal) })
    return outcome
  }

  async #finish(token: string) {
    if (this.device && !(await this.#remove(this.device))) return
    if (this.operation === 'unregister') return
    const { ending } = SessionStore.current
    if (await hasRegistered(token)) await this.#save()
    else if (!ending.aborted) showStatusToast('error', translate('register_device_fail'))
  }

  /** Tells the bank about the device after Viettel Cloud CA has registered it. */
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
    await send(device, () => this.repository.saveDevice(device), {
      success: translate('register_device_success'),
      failure: translate('register_device_fail'),
      isDone: async (signal) => (await registeredNumbers(signal)).includes(deviceIdVT),
      about: device.deviceName,
    })
  }

  async #remove({ deviceIdVT, deviceName }: CloudCaDevice) {
    const { isDone } = await send(deviceIdVT, () => this.repository.removeDevice(deviceIdVT), {
      // No message if an expired registration is only replaced by a new one.
      success: this.operation === 'unregister' ? translate('delete_device_success') : '',
      failure: (refusal) => cloudErrorText(refusal, 'delete_device_fail'),
      isDone: async (signal) => !(await registeredNumbers(signal)).includes(deviceIdVT),
      about: deviceName,
    })
    return isDone
  }
}

async function hasRegistered(token: string) {
  try {
    return hasAgreed(await answerOf(RemoteCaChannel.registerDevice(requestFor(token))))
  } catch (error) {
    Logger.info('CloudCaDevice', error)
    return false
  }
}

async function registeredNumbers(signal: AbortSignal) {
  const { cloudCaSummary } = await new RemoteCaRepository().getCertificates(signal)
  return cloudCaSummary.devices.map(({ deviceIdVT }) => deviceIdVT)
}

interface CloudCaDeviceState {
  readonly step: 'account' | 'password' | 'device'
  readonly account: string
  /** The phone number that received the one-time password. */
  readonly sentTo: string
  readonly otp: string
  readonly error: string
}
