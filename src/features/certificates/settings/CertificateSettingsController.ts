import { PushService } from '../../../platform/PushService'
import { DeviceKeyRepository } from '../../../services/certificates/DeviceKeyRepository'
import { userCertificates } from '../../../services/certificates/RemoteCaRepository'
import type { SealInfo } from '../../../services/certificates/SealInfo'
import { Authority } from '../../../shared/certificates/Authority'
import { cloudDevice } from '../../../shared/certificates/cloudDevice'
import { Loaded } from '../../../state/Loaded'
import { registry } from '../../../state/ServiceRegistry'
import { StateController } from '../../../state/StateController'
import { send } from '../../../ui_kit/busy/send'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { intrustDevices } from '../intrustDevices'
import { keyAliases } from '../keys/keyAliases'
import { makeDefault } from '../makeDefault'
import { givenOutStatuses } from '../sealStatuses'
import { authorityTabs } from './tabs'

export class CertificateSettingsController extends StateController<{ readonly tab: Authority }> {
  readonly tabs = authorityTabs()
  readonly seals = this.own(new Loaded<readonly SealInfo[]>((signal) => this.#sealsHere(signal)))

  constructor(
    tab: Authority,
    private readonly repository = new DeviceKeyRepository(),
  ) {
    super({ tab: authorityTabs().some(({ id }) => id === tab) ? tab : Authority.bank })
  }

  tabChosen = (tab: Authority) => this.emit({ tab })

  /** Loads everything, because a change at one authority may affect what another one offers. */
  loadRequested = async () => {
    const hasSeals = this.tabs.some(({ id }) => id === Authority.seals)
    const have = await Promise.all([
      // The certificates come first, because the devices wait for them.
      userCertificates().load(),
      intrustDevices().load(),
      cloudDevice().load(),
      hasSeals ? this.seals.load() : true,
    ])
    return have.every(Boolean)
  }

  defaultChosen = this.single((_, certificateNumber: string) => makeDefault(certificateNumber))

  deviceDeleted = this.single(async (_, { id, name }: { readonly id: number; readonly name: string }) => {
    await send({ deviceId: id }, () => this.repository.deleteDevice(id), {
      success: translate('cancel_registration_success'),
      failure: translate('error_processing'),
      async isDone(signal) {
        const ids = userCertificates().state.value?.intrust.flatMap(({ caInfoId }) => caInfoId ?? [])
        const groups = await new DeviceKeyRepository().getDevices(ids ?? [], signal)
        return !groups.some(({ devices }) => devices.some((device) => device.id === id))
      },
      changed: () => void intrustDevices().load(),
      about: name,
    })
  })

  /** Loads the seals and marks those whose key is on this device. The service can't know that. */
  async #sealsHere(signal: AbortSignal) {
    const [seals, token] = await Promise.all([
      this.repository.getSeals(givenOutStatuses, signal),
      registry.get(PushService).fetchToken(),
    ])
    return Promise.all(
      seals.map(async (seal) => {
        const devices = seal.devices.map(async (device) => {
          const { fcmToken, deviceId } = device
          const isHere = fcmToken !== '' && fcmToken === token
          const alias =
            isHere && (await keyAliases.ofSeal({ fcmToken, deviceId, certSerial: seal.certSerial }))
          return device.with({ isCurrentDevice: Boolean(alias) })
        })
        return seal.with({ devices: await Promise.all(devices) })
      }),
    )
  }
}
