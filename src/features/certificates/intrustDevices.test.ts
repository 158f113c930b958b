import { expect, test, vi } from 'vitest'
import { ApiClient } from '../../network/ApiClient'
import { PushService } from '../../platform/PushService'
import { DeviceKeyRepository } from '../../services/certificates/DeviceKeyRepository'
import { RegisteredDevice, RegisteredDevices } from '../../services/certificates/RegisteredDevices'
import { RemoteCaRepository } from '../../services/certificates/RemoteCaRepository'
import { UserCaCertificates, UserCertModel } from '../../services/certificates/UserCaCertificates'
import { DeviceInfo } from '../../services/device/DeviceInfo'
import { UserDeviceInfoParams } from '../../services/device/UserDeviceInfoParams'
import { registry } from '../../state/ServiceRegistry'
import { SessionStore } from '../../state/Session'
import { intrustDevices } from './intrustDevices'

registry.singleton(ApiClient, {} as ApiClient)
const fetchToken = vi.fn<() => Promise<string | null>>()
registry.singleton(PushService, { fetchToken } as unknown as PushService)

/** When this device is registered again, the registrations marked as "former" are deleted. */
test.each([
  ['T-2', ['former', 'here', 'other']],
  // Without a token, this device can't be told from its former registrations.
  [null, ['other', 'other', 'other']],
])('the devices are marked by the push token %s', async (token, expected) => {
  fetchToken.mockResolvedValue(token)
  vi.spyOn(DeviceInfo, 'collect').mockResolvedValue(new UserDeviceInfoParams({ deviceId: 'D-1' }))
  vi.spyOn(RemoteCaRepository.prototype, 'getCertificates').mockResolvedValue(
    new UserCaCertificates({ intrustCaCertificates: [new UserCertModel({ caInfoId: 5 })] }),
  )
  const devices = ['D-1 T-1', 'D-1 T-2', 'D-2 T-3'].map((ids) => {
    const [deviceId, fcmToken] = ids.split(' ')
    return new RegisteredDevice({ deviceId, fcmToken })
  })
  vi.spyOn(DeviceKeyRepository.prototype, 'getDevices').mockResolvedValue([
    new RegisteredDevices({ caInfoId: 5, devices }),
  ])
  SessionStore.begin()
  const [group] = await intrustDevices().get()
  const nameOf = ({ isCurrentDevice, isInactive }: RegisteredDevice) =>
    (isCurrentDevice && 'here') || (isInactive && 'former') || 'other'
  expect(group?.devices.map(nameOf)).toEqual(expected)
})
