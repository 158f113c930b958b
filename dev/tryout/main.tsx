import { routes } from '../../src/app/routes'
import { startApp } from '../../src/app/startApp'
import { navigation } from '../../src/ui_kit/navigator/NavigationService'
import type { RouteName } from '../../src/ui_kit/navigator/routes'
import { registerStandIns } from './standIns'
import { TryOutPage } from './TryOutPage'

/**
 * Starts the application and opens the try-out page. With "?standIns", this page opens only if the address also
 * contains "&tryout". For tests, "?standIns=/signList,/taskList" replaces these two screens by plain pages, which show
 * the arguments that they receive.
 */
await startApp()
navigation.register(routes)
const query = new URLSearchParams(location.search)
const standIns = query.get('standIns')
if (standIns) registerStandIns(standIns.split(',') as RouteName[])
if (standIns === null || query.has('tryout')) void navigation.openPage(() => <TryOutPage />)
