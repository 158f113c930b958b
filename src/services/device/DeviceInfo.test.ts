import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { memoryStorage } from '../../platform/memoryStorage'
import { Prefs } from '../../platform/Prefs'
import { DeviceInfo } from './DeviceInfo'

beforeEach(() => vi.stubGlobal('localStorage', memoryStorage()))
afterEach(() => vi.unstubAllGlobals())

const android =
  'Mozilla/5.0 (Linux; Android 10; K) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/156.0.0.0 Mobile Safari/537.36'
const iPhone =
  'Mozilla/5.0 (iPhone; CPU iPhone OS 18_6 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/26.0 Mobile/15E148 Safari/604.1'
const iPad =
  'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/26.0 Safari/605.1.15'
const windows = 'Mozilla/5.0 (Windows NT 10.0; Win64; x64; rv:140.0) Gecko/20100101 Firefox/140.0'

test.each([
  {
    userAgent: android,
    told: { model: 'Pixel 9', platformVersion: '16.0.0' },
    name: 'Chrome 156',
    os: 'android',
  },
  { userAgent: iPhone, name: 'Safari 26', os: 'ios' },
  { userAgent: iPad, maxTouchPoints: 5, name: 'Safari 26', os: 'ios' },
  { userAgent: iPad, maxTouchPoints: 0, name: 'Safari 26', os: 'macos' },
  { userAgent: windows, name: 'Firefox 140', os: 'windows' },
  { userAgent: 'a reader of its own', name: '', os: '' },
])('$name on "$os" is recognised', async ({ userAgent, maxTouchPoints, told, name, os }) => {
  const userAgentData = told && { getHighEntropyValues: async () => told }
  vi.stubGlobal('navigator', { userAgent, maxTouchPoints, userAgentData })
  expect(await DeviceInfo.collect()).toMatchObject({
    deviceFcm: '',
    deviceName: name,
    deviceOs: os,
    deviceModel: told?.model ?? '',
    deviceOsVersion: told?.platformVersion ?? '',
    appVersion: expect.stringMatching(/^\d+\.\d+\.\d+$/),
  })
})

test('a device keeps its first id, unless another one has been stored since', async () => {
  vi.stubGlobal('navigator', { userAgent: android })
  const { deviceId } = await DeviceInfo.collect()
  expect(deviceId).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/)
  expect((await DeviceInfo.collect()).deviceId).toBe(deviceId)
  Prefs.setString('DEVICE_ID', 'renewed')
  expect((await DeviceInfo.collect()).deviceId).toBe('renewed')
})

test('a device keeps its id even if the browser stores nothing', async () => {
  vi.stubGlobal('navigator', { userAgent: android })
  vi.stubGlobal('localStorage', undefined)
  const { deviceId } = await DeviceInfo.collect()
  expect((await DeviceInfo.collect()).deviceId).toBe(deviceId)
})
