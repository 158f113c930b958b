/** Loads the application's settings. Everybody can read them, so no secret stands there. */
export async function loadEnv() {
  const reply = await fetch(path)
  if (!reply.ok) throw new Error(`${path} did not come (${reply.status})`)
  readEnv(await reply.text())
}

/** Replaces all settings by those of this text. */
export function readEnv(text: string) {
  if (text.trim() === '') throw new Error(`${path} is empty`)
  settings = parseEnv(text)
}

/** A setting; one that nobody wrote down fails and is named. */
export function envValue(key: string): string {
  const value = settings.get(key)
  if (value === undefined) throw new Error(`${path} has no ${key}`)
  return value
}

export type BuildMode = 'dev' | 'staging' | 'prod'

export const buildMode = () => mode

/** "DEV", "STG" or "PRO"; anything else leaves the mode as it is. */
export function setBuildMode(text: string) {
  mode = modes.get(text) ?? mode
}

const path = 'lib/configuration/.env'
const modes = new Map<string, BuildMode>([
  ['DEV', 'dev'],
  ['STG', 'staging'],
  ['PRO', 'prod'],
])

let settings: ReadonlyMap<string, string> = new Map()
let mode: BuildMode = 'dev'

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
