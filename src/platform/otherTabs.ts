import { Prefs } from './Prefs'

// Each tab of the application has a session of its own. What they all know is who has signed in last, by the `employeeId`.

/** Hears of the next person, and with "" of a sign-out. Nothing comes when somebody signs in a second time. */
export function followOtherTabs(hear: (signedIn: string | null) => void) {
  addEventListener('storage', ({ key, newValue }) => {
    if (key === signedIn) hear(newValue)
  })
}

export const tellOtherTabs = (employeeId: number | '') => Prefs.setString(signedIn, `${employeeId}`)

const signedIn = 'signedIn'
