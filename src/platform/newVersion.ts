/**
 * Whether the server has another version of the application. Then the files of this version may be gone, and people
 * have to reload the page. Returns false if a cache still has the old page, because a reload wouldn't help then.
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
