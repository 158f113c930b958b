import { Prefs } from './Prefs'

// Each tab of the application has its own session. All tabs know who has signed in last, by the `employeeId`.

/** Calls `hear` when another tab signs somebody in, with their `employeeId`, or out, with "". */
export function followOtherTabs(hear: (signedIn: string) => void) {
  addEventListener('storage', ({ key, newValue }) => {
    if (key === signedIn && newValue !== null) hear(newValue)
  })
  channel?.addEventListener('message', ({ data }) => hear(data))
  // When people go back, Safari can show a page as they left it. That page has missed all messages in between.
  let atLeaving = ''
  addEventListener('pagehide', () => {
    atLeaving = Prefs.getString(signedIn)
  })
  addEventListener('pageshow', ({ persisted }) => {
    const present = Prefs.getString(signedIn)
    if (persisted && present !== atLeaving) hear(present)
  })
}

export function tellOtherTabs(employeeId: number | '') {
  const isStored = Prefs.setString(signedIn, `${employeeId}`)
  if (!isStored) channel?.postMessage(`${employeeId}`)
}

const signedIn = 'signedIn'

/**
 * Tells the other tabs who has signed in, but only if the browser can't store this. Otherwise the message would arrive
 * before the other data of the sign-in are stored.
 */
const channel = openChannel()

/** Null if Firefox isn't allowed to store anything. The tabs then can't reach each other. */
function openChannel() {
  try {
    return new BroadcastChannel(signedIn)
  } catch {
    return null
  }
}
