/**
 * Whether another version of the application has taken the place of this one, whose files may be gone. The page is asked for
 * as a reload asks for it: where something on the way still gives the old one, a reload would bring nothing else.
 */
export async function hasNewVersion() {
  try {
    const reply = await fetch(location.href, { cache: 'no-cache', signal: AbortSignal.timeout(5000) })
    const start = startOf(await reply.text())
    return start !== undefined && start !== startOf(document.head.innerHTML)
  } catch {
    return false
  }
}

/** The script that a page begins with. Its name changes with anything in the application. */
const startOf = (page: string) => /assets\/index-[\w-]+\.js/.exec(page)?.[0]
