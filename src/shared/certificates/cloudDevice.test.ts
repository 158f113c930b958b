import { expect, test } from 'vitest'
import { CloudCaDevice } from '../../services/certificates/UserCaCertificates'
import { cloudDeviceIn } from './cloudDevice'

test.each([
  ['noDeviceRegisted', [], 'VT-1', null],
  ['registedAndActive', ['VT-1-2023', 'VT-1'], 'VT-1', 'VT-1'],
  ['registedButNotActive', ['VT-7', 'VT-1-2023'], 'VT-1', 'VT-1-2023'],
  ['unRegisted', ['VT-7'], 'VT-1', null],
  ['unRegisted', ['VT-7'], '', null],
])('%s: %j on the device "%s"', (state, ids, deviceId, own) => {
  const devices = ids.map((deviceIdVT) => new CloudCaDevice({ deviceIdVT }))
  const found = cloudDeviceIn(devices, deviceId)
  expect([found.state, found.registration?.deviceIdVT ?? null]).toEqual([state, own])
})
