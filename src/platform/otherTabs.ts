import { Prefs } from './Prefs'

// Each tab of the application has a session of its own. What they all know is who has signed in last, by the `employeeId`.

/** Hears of the next person, and with "" of a sign-out. */
export function followOtherTabs(hear: (signedIn: string) => void) {
  addEventListener('storage', ({ key, newValue }) => {
    if (key === signedIn && newValue !== null) hear(newValue)
  })
  channel?.addEventListener('message', ({ data }) => hear(data))
  // In Safari a page that was left, and comes back by the back button as it was, has heard of nothing.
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

/** For what the browser doesn't store. Else it would come before the rest that is stored at a sign-in. */
const channel = openChannel()

/** Null in a Firefox that may store nothing: there no tab hears of another one. */
function openChannel() {
  try {
    return new BroadcastChannel(signedIn)
  } catch {
    return null
  }
}
