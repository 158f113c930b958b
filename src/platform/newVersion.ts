/**
 * Whether another version has replaced this one on the server, so that its files may be gone. This requests the page
 * like a reload does. If a cache on the way still returns the old page, a reload wouldn't help either.
 */
export async function hasNewVersion() {
  try {
    const reply = await fetch(location.href, { cache: 'no-cache', signal: AbortSignal.timeout(5000) })
    const start = firstScriptIn(await reply.text())
    return start !== undefined && start !== firstScriptIn(document.head.innerHTML)
  } catch {
    return false
  }
}

/** Its name changes with every version. */
const firstScriptIn = (page: string) => /assets\/index-[\w-]+\.js/.exec(page)?.[0]
