import { RemoteCaChannel } from '../../platform/RemoteCaChannel'
import { userCertificates } from '../../services/certificates/RemoteCaRepository'
import type { CloudCaDevice } from '../../services/certificates/UserCaCertificates'
import { Loaded } from '../../state/Loaded'
import { perSession } from '../../state/Session'

/** Whether this device is registered at Viettel Cloud CA. Call `cloudDevicesChanged()` when that may have changed. */
export const cloudDevice = perSession(
  () =>
    new Loaded(async () => {
      const { cloudCaSummary } = await userCertificates().get()
      return cloudDeviceIn(cloudCaSummary.devices, await RemoteCaChannel.getDevice())
    }),
)

/**
 * Reloads the registrations. Also call this after a refusal, because another device may have removed a registration.
 */
export function cloudDevicesChanged() {
  void userCertificates().load()
  void cloudDevice().load()
}

export interface CloudDevice {
  readonly state: CloudDeviceState
  /** The authority's id for this device. "" if the device has none. */
  readonly deviceId: string
  /** The registration of this device, even if it has expired. */
  readonly registration: CloudCaDevice | null
}

export type CloudDeviceState =
  | 'noDeviceRegisted'
  | 'registedAndActive'
  /** The registration of this device has expired. */
  | 'registedButNotActive'
  /** Only other devices are registered. */
  | 'unRegisted'

/**
 * Finds this device among the registered ones. After a registration has expired, `deviceIdVT` contains more than the
 * `deviceId`.
 */
export function cloudDeviceIn(devices: readonly CloudCaDevice[], deviceId: string): CloudDevice {
  // An empty `deviceId` would match every registration.
  const own = deviceId ? devices.filter(({ deviceIdVT }) => deviceIdVT.includes(deviceId)) : []
  const active = own.find(({ deviceIdVT }) => deviceIdVT === deviceId)
  const registration = active ?? own[0] ?? null
  if (devices.length === 0) return { state: 'noDeviceRegisted', deviceId, registration }
  if (!registration) return { state: 'unRegisted', deviceId, registration }
  return { state: active ? 'registedAndActive' : 'registedButNotActive', deviceId, registration }
}
