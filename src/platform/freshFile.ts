import { patience } from './inTime'

/**
 * Downloads a file without a hash in its name. Copies in the browser's cache only count if the server confirms them,
 * because they may be of an earlier version.
 */
export function freshFile(path: string) {
  const early = globalThis.earlyFiles?.get(path)
  globalThis.earlyFiles?.delete(path)
  return early ?? download(path)
}

/**
 * Begins to download a file for the application, which is still loading. A preload link would be shorter, but with one
 * Chromium may return an old copy from its cache.
 */
export function requestEarly(path: string) {
  globalThis.earlyFiles ??= new Map()
  globalThis.earlyFiles.set(path, download(path))
}

async function download(path: string) {
  const begunAt = Date.now()
  const reply = await fetch(path, { cache: 'no-cache', signal: AbortSignal.timeout(patience) })
  return { begunAt, reply, text: await reply.text() }
}

declare global {
  /** By the path. The first page and the application are separate scripts, so they share this variable. */
  var earlyFiles: Map<string, ReturnType<typeof download>> | undefined
}
