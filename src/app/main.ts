import { SettingsError } from '../platform/configuration'
import { navigation } from '../ui_kit/navigator/NavigationService'
import { startApp } from './startApp'

// Named here, where nothing else of the application is: a new version of a page changes hardly more than that page.
navigation.registerLater(async () => (await import('./routes')).routes)

startApp().then(
  // While people type: where the sign-in leads them.
  () => navigation.loadAhead(['/MainScreen', '/signList', '/home']),
  (error) => {
    // With wrong settings there is nothing to show. Anything else may come next time.
    if (error instanceof SettingsError) document.getElementById('root')?.remove()
    throw error
  },
)
