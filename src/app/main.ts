import { SettingsError } from '../platform/configuration'
import { navigation } from '../ui_kit/navigator/NavigationService'
import { startApp } from './startApp'

// The routes change whenever the code of any page changes, so only this small file imports them. A new release then
// leaves nearly all other files unchanged, and browsers can keep those in their cache.
navigation.registerLater(async () => (await import('./routes')).routes)

startApp().then(
  // While people type, loads the pages that open after the sign-in.
  () => navigation.loadAhead(['/MainScreen', '/signList', '/home']),
  (error) => {
    // With wrong settings nobody can sign in, so remove the page. After any other error it stays, because people can
    // try again by pressing a button.
    if (error instanceof SettingsError) document.getElementById('root')?.remove()
    throw error
  },
)
