import { PushService } from '../../platform/PushService'
import { DeviceKeyRepository } from '../../services/certificates/DeviceKeyRepository'
import type { RegisteredDevice, RegisteredDevices } from '../../services/certificates/RegisteredDevices'
import { userCertificates } from '../../services/certificates/RemoteCaRepository'
import type { UserCertModel } from '../../services/certificates/UserCaCertificates'
import { DeviceInfo } from '../../services/device/DeviceInfo'
import { Loaded } from '../../state/Loaded'
import { registry } from '../../state/ServiceRegistry'
import { perSession } from '../../state/Session'

/** The devices that can sign with the person's Intrust certificates. If needed, the certificates are loaded first. */
export const intrustDevices = perSession(
  () =>
    new Loaded<readonly RegisteredDevices[]>(async (signal) => {
      const { intrustCaCertificates } = await userCertificates().get()
      const ids = intrustCaCertificates.flatMap(({ caInfoId }) => caInfoId ?? [])
      if (ids.length === 0) return []
      const [groups, { deviceId }, token] = await Promise.all([
        new DeviceKeyRepository().getDevices(ids, signal),
        DeviceInfo.collect(),
        registry.get(PushService).fetchToken(),
      ])
      return groups.map((group) =>
        group.with({ devices: group.devices.map((device) => marked(device, deviceId, token)) }),
      )
    }),
)

/**
 * Marks this device, which has the current push token, and its former registrations. If the token is null, nothing is
 * marked.
 */
function marked(device: RegisteredDevice, deviceId: string, token: string | null) {
  if (token === null) return device
  const isCurrentDevice = device.fcmToken === token
  return device.with({ isCurrentDevice, isInactive: !isCurrentDevice && device.deviceId === deviceId })
}

export const devicesOf = (
  groups: readonly RegisteredDevices[],
  { caInfoId }: UserCertModel,
): readonly RegisteredDevice[] => groups.find((group) => group.caInfoId === caInfoId)?.devices ?? []

/** The highest number of devices for one certificate. */
export const mostDevices = 5
