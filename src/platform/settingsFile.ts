import { patience } from './inTime'

export const settingsPath = 'lib/configuration/.env'

/** Downloads the settings. Copies in the browser's cache only count if the server confirms them. */
export async function requestSettings() {
  const begunAt = Date.now()
  const reply = await fetch(settingsPath, { cache: 'no-cache', signal: AbortSignal.timeout(patience) })
  return { begunAt, reply, text: await reply.text() }
}

declare global {
  /** The settings that the first page has requested, while the application was still loading. */
  var firstSettings: ReturnType<typeof requestSettings> | undefined
}
