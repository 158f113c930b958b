/**
 * Whether the server has another version of the application. The files of this version may then be gone. The page is
 * requested as in a reload. So if a cache still returns the old page, a reload wouldn't help either.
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

/** Returns the name of the first script in the page. Each version has another name. */
const firstScriptIn = (page: string) => /assets\/index-[\w-]+\.js/.exec(page)?.[0]
