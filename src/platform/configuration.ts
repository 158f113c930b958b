import { checkClock } from './deviceClock'
import { freshFile } from './freshFile'

/** Loads the application's settings. Everybody can read them, so they must not contain secrets. */
export async function loadEnv() {
  const { begunAt, reply, text } = await freshFile(path)
  // Some servers don't serve files that begin with a dot.
  if (reply.status === 403 || reply.status === 404) throw new SettingsError(`${path} is missing`)
  // A network with a sign-in page of its own answers every request with that page.
  if (!reply.ok || text.trimStart().startsWith('<')) throw new Error(`${path} did not come (${reply.status})`)
  checkClock(begunAt, reply)
  readEnv(text)
  // Report the names of the unusable settings, because people only see that nothing loads.
  const unusable = [...settings].filter(isUnusable).map(([key]) => key)
  if (unusable.length > 0) reportError(new SettingsError(`${path} has no usable ${unusable.join(', ')}`))
}

/** Replaces all settings with those in this text. */
export function readEnv(text: string) {
  if (text.trim() === '') throw new SettingsError(`${path} is empty`)
  settings = parseEnv(text)
}

/** Returns a setting. Throws an error with its name if it is missing and there is no `usual` value. */
export function envValue(key: string, usual?: string): string {
  const value = settings.get(key) ?? usual
  if (value === undefined) throw new SettingsError(`${path} has no ${key}`)
  return value
}

/** Thrown if the application isn't installed correctly. Trying again doesn't help then. */
export class SettingsError extends Error {}

type BuildMode = 'dev' | 'staging' | 'prod'

export const buildMode = () => mode

/** Accepts only "DEV", "STG" or "PRO", because the mode decides whether testers can read what is sent. */
export function setBuildMode(text: string) {
  const named = modes.get(text)
  if (!named) throw new SettingsError(`${path} has the unknown BUILD_MODE "${text}"`)
  mode = named
}

const path = 'lib/configuration/.env'
const modes = new Map<string, BuildMode>([
  ['DEV', 'dev'],
  ['STG', 'staging'],
  ['PRO', 'prod'],
])

/** Whether a setting has an empty address or a key in the wrong form. All other settings may be empty. */
function isUnusable([key, value]: readonly [key: string, value: string]) {
  // The key is written in hexadecimal digits, such as "30820122300d…".
  if (key === 'AUTHEN_PUBLIC_KEY') return !/^30[\da-f]+$/i.test(value)
  return key.includes('_URL_') && value === ''
}

let settings: ReadonlyMap<string, string> = new Map()
let mode: BuildMode = 'prod'

/**
 * Reads lines of `KEY=value`. A value may refer to an earlier key as $KEY or ${KEY}. If a key appears twice, the first
 * line counts.
 */
function parseEnv(text: string) {
  const values = new Map<string, string>()
  for (const line of text.split('\n')) {
    // A "#" begins a comment, unless a quote follows: then it belongs to a quoted value.
    const [, key, value] = /^(?:\s*export )?([^=]*)=(.*)$/s.exec(line.replace(/#[^'"]*$/, '')) ?? []
    const name = key?.trim()
    if (name && value !== undefined && !values.has(name)) values.set(name, readValue(value.trim(), values))
  }
  return values
}

function readValue(written: string, earlier: ReadonlyMap<string, string>) {
  const [, quote, quoted] = /^(['"])(.*)\1$/s.exec(written) ?? []
  if (quoted === undefined) return expand(written, earlier)
  if (quote === "'") return quoted.replaceAll("\\'", "'")
  return expand(quoted.replaceAll('\\"', '"').replaceAll('\\n', '\n'), earlier)
}

const expand = (value: string, earlier: ReadonlyMap<string, string>) =>
  value
    .replace(/(\\?)\$(?:\{([a-z_]\w*)\}|([a-z_]\w*))/gi, (whole, escaped, braced, plain) =>
      escaped ? whole : (earlier.get(braced ?? plain) ?? ''),
    )
    .replaceAll('\\$', '$')
