import { checkClock } from './deviceClock'
import { patience } from './inTime'

/** Loads the application's settings. Everybody can read them, so no secret stands there. */
export async function loadEnv() {
  const begunAt = Date.now()
  const reply = await fetch(path, { cache: 'no-cache', signal: AbortSignal.timeout(patience) })
  // Some servers keep files that begin with a dot to themselves.
  if (reply.status === 403 || reply.status === 404) throw new SettingsError(`${path} is missing`)
  const text = await reply.text()
  // A network that people have to sign in to answers everything with a page of its own.
  if (!reply.ok || text.trimStart().startsWith('<')) throw new Error(`${path} did not come (${reply.status})`)
  checkClock(begunAt, reply)
  readEnv(text)
  // People are only told that nothing comes.
  const unusable = [...settings].filter(isUnusable).map(([key]) => key)
  if (unusable.length > 0) reportError(new SettingsError(`${path} has no usable ${unusable.join(', ')}`))
}

/** Replaces all settings by those of this text. */
export function readEnv(text: string) {
  if (text.trim() === '') throw new SettingsError(`${path} is empty`)
  settings = parseEnv(text)
}

/** A setting; one that nobody wrote down fails and is named, unless there is a usual value. */
export function envValue(key: string, usual?: string): string {
  const value = settings.get(key) ?? usual
  if (value === undefined) throw new SettingsError(`${path} has no ${key}`)
  return value
}

/** The application is not installed as it should be: trying again doesn't help. */
export class SettingsError extends Error {}

type BuildMode = 'dev' | 'staging' | 'prod'

export const buildMode = () => mode

/** "DEV", "STG" or "PRO". Nothing else will do: the modes differ in who can read what is sent. */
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

/** An empty address, or a key in another form. Everything else may be left out. */
const isUnusable = ([key, value]: readonly [key: string, value: string]) =>
  key === 'AUTHEN_PUBLIC_KEY' ? !/^30[\da-f]+$/i.test(value) : key.includes('_URL_') && !value

let settings: ReadonlyMap<string, string> = new Map()
let mode: BuildMode = 'prod'

/** Lines of `KEY=value`. A value may name an earlier key as $KEY or ${KEY}; of two lines the first counts. */
function parseEnv(text: string) {
  const values = new Map<string, string>()
  for (const line of text.split('\n')) {
    // A "#" with a quote after it belongs to a quoted value.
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
