import { RemoteCaChannel } from '../../platform/RemoteCaChannel'
import { userCertificates } from '../../services/certificates/RemoteCaRepository'
import type { CloudCaDevice } from '../../services/certificates/UserCaCertificates'
import { Loaded } from '../../state/Loaded'
import { perSession } from '../../state/Session'

/** How this device stands with the cloud's authority: `cloudDevicesChanged()` wherever it may have changed. */
export const cloudDevice = perSession(
  () =>
    new Loaded(async () => {
      const { cloudCaSummary } = await userCertificates().get()
      return cloudDeviceIn(cloudCaSummary.devices, await RemoteCaChannel.getDevice())
    }),
)

/** Here, or on another device: a refusal can prove it. */
export function cloudDevicesChanged() {
  void userCertificates().load()
  void cloudDevice().load()
}

export interface CloudDevice {
  readonly state: CloudDeviceState
  /** Under which the authority's component knows this device; "" without one. */
  readonly deviceId: string
  /** Of this device, also a lapsed one. */
  readonly registration: CloudCaDevice | null
}

/** None of the person's devices is registered; this one is; it was, but has to be verified again; only others are. */
export type CloudDeviceState =
  'noDeviceRegisted' | 'registedAndActive' | 'registedButNotActive' | 'unRegisted'

/** A lapsed registration carries the device's number, and more. */
export function cloudDeviceIn(devices: readonly CloudCaDevice[], deviceId: string): CloudDevice {
  // An empty number would be a part of every other one.
  const own = deviceId ? devices.filter(({ deviceIdVT }) => deviceIdVT.includes(deviceId)) : []
  const active = own.find(({ deviceIdVT }) => deviceIdVT === deviceId)
  const registration = active ?? own[0] ?? null
  if (devices.length === 0) return { state: 'noDeviceRegisted', deviceId, registration }
  if (!registration) return { state: 'unRegisted', deviceId, registration }
  return { state: active ? 'registedAndActive' : 'registedButNotActive', deviceId, registration }
}
