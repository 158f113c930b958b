import { routes } from '../../src/app/routes'
import { startApp } from '../../src/app/startApp'
import { navigation } from '../../src/ui_kit/navigator/NavigationService'
import type { RouteName } from '../../src/ui_kit/navigator/routes'
import { registerStandIns } from './standIns'
import { TryOutPage } from './TryOutPage'

/**
 * What every screen stands on, to be tried by hand and by journeys. With "?standIns" it is the application alone, from
 * its sign-in page on. A journey that looks at what a screen is handed names it, "?standIns=/signList,/taskList", and finds
 * a plain page in its place. "&tryout" opens the page with the mechanisms all the same.
 */
await startApp()
navigation.register(routes)
const query = new URLSearchParams(location.search)
const standIns = query.get('standIns')
if (standIns) registerStandIns(standIns.split(',') as RouteName[])
if (standIns === null || query.has('tryout')) void navigation.openPage(() => <TryOutPage />)
