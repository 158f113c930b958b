import { SettingsError } from '../platform/configuration'
import { navigation } from '../ui_kit/navigator/NavigationService'
import { startApp } from './startApp'

// Only this small file imports the routes. So a new version of a page changes hardly any other file.
navigation.registerLater(async () => (await import('./routes')).routes)

startApp().then(
  // While people type, loads the pages that open after the sign-in.
  () => navigation.loadAhead(['/MainScreen', '/signList', '/home']),
  (error) => {
    // With wrong settings there is nothing to show. After any other error the page stays, because it may work next
    // time.
    if (error instanceof SettingsError) document.getElementById('root')?.remove()
    throw error
  },
)
