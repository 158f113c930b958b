import { version } from '../../package.json'

export const appVersion = version

/** Describes the device, as far as the browser tells. Unknown values are "". */
interface DeviceDescription {
  readonly name: string
  readonly os: string
  readonly osVersion: string
  readonly model: string
}

/** Describes the browser and, as far as it tells, the system. Most browsers hide the model and the version. */
export async function describeDevice(): Promise<DeviceDescription> {
  const { userAgent, userAgentData } = navigator as Navigator & { userAgentData?: UserAgentData }
  const hints = await userAgentData?.getHighEntropyValues(['model', 'platformVersion']).catch(() => undefined)
  const [browser, browserVersion] = firstMatch(browsers, userAgent)
  return {
    name: `${browser} ${browserVersion}`.trim(),
    os: deviceOs(),
    osVersion: hints?.platformVersion ?? '',
    model: hints?.model ?? '',
  }
}

/** "android", "ios" or a desktop system. */
export function deviceOs() {
  const { userAgent, maxTouchPoints } = navigator
  const [os] = firstMatch(systems, userAgent)
  // An iPad reports itself as a Mac, but no Mac has a touch screen.
  return os === 'macos' && maxTouchPoints > 1 ? 'ios' : os
}

/** The order matters, because the `userAgent` of most browsers also contains names from further below. */
const browsers: Signs = [
  [/Edg\w*\/(\d+)/, 'Edge'],
  [/SamsungBrowser\/(\d+)/, 'Samsung Internet'],
  [/(?:Firefox|FxiOS)\/(\d+)/, 'Firefox'],
  [/(?:Chrome|CriOS)\/(\d+)/, 'Chrome'],
  [/Version\/(\d+).* Safari\//, 'Safari'],
]

const systems: Signs = [
  [/Android/, 'android'],
  [/iPhone|iPad/, 'ios'],
  [/Windows/, 'windows'],
  [/Mac OS X/, 'macos'],
  [/Linux|CrOS/, 'linux'],
]

type Signs = readonly (readonly [sign: RegExp, name: string])[]

function firstMatch(signs: Signs, userAgent: string): [name: string, version: string] {
  for (const [sign, name] of signs) {
    const match = sign.exec(userAgent)
    if (match) return [name, match[1] ?? '']
  }
  return ['', '']
}

/** Missing in some browsers, and always on plain http. */
interface UserAgentData {
  getHighEntropyValues(hints: string[]): Promise<{ model?: string; platformVersion?: string }>
}
