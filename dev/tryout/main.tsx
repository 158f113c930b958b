import { startApp } from '../../src/app/startApp'
import { navigation } from '../../src/ui_kit/navigator/NavigationService'
import { registerStandIns } from './standIns'
import { TryOutPage } from './TryOutPage'

/**
 * What every screen stands on, to be tried by hand and by journeys. With "?standIns" it is the application
 * alone, from its sign-in page on, with plain pages in place of those that are still to come.
 */
await startApp()
if (new URLSearchParams(location.search).has('standIns')) registerStandIns()
else void navigation.openPage(() => <TryOutPage />)
