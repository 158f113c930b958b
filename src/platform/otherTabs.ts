import { Prefs } from './Prefs'

// Each tab of the application has its own session. All tabs know which account has signed in last.

/**
 * Calls `hear` when somebody has signed in or out in another tab. `hear` receives the account of that person, or ""
 * after a sign-out. The same person may be signed in here, too.
 */
export function followOtherTabs(hear: (signedIn: string) => void) {
  addEventListener('storage', ({ key, newValue }) => {
    if (key === signedIn && newValue !== null) hear(newValue)
  })
  channel?.addEventListener('message', ({ data }) => hear(data))
  // When people go back, browsers can show a page as they left it. That page has missed all messages in between.
  addEventListener('pageshow', ({ persisted }) => {
    if (persisted) hear(Prefs.getString(signedIn))
  })
}

export function tellOtherTabs(account: string) {
  const isStored = Prefs.setString(signedIn, account)
  if (!isStored) channel?.postMessage(account)
}

const signedIn = 'signedIn'

/**
 * Tells the other tabs who has signed in, but only if the browser can't store anything. Usually the event `storage`
 * tells them, because a message could arrive before the other data of the sign-in are stored.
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
