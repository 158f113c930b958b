import { routes } from '../../src/app/routes'
import { startApp } from '../../src/app/startApp'
import { navigation } from '../../src/ui_kit/navigator/NavigationService'
import type { RouteName } from '../../src/ui_kit/navigator/routes'
import { registerStandIns } from './standIns'
import { TryOutPage } from './TryOutPage'

/**
 * Starts the application and opens the try-out page, for people and for journeys. With "?standIns", the try-out page
 * opens only if the address also contains "&tryout". "?standIns=/signList,/taskList" also replaces these screens by
 * plain pages, which show a journey their arguments.
 */
await startApp()
navigation.register(routes)
const query = new URLSearchParams(location.search)
const standIns = query.get('standIns')
if (standIns) registerStandIns(standIns.split(',') as RouteName[])
if (standIns === null || query.has('tryout')) void navigation.openPage(() => <TryOutPage />)
