import { routes } from '../../src/app/routes'
import { startApp } from '../../src/app/startApp'
import { navigation } from '../../src/ui_kit/navigator/NavigationService'
import type { RouteName } from '../../src/ui_kit/navigator/routes'
import { registerStandIns } from './standIns'
import { TryOutPage } from './TryOutPage'

/**
 * Starts the application with the try-out page, for people and for journeys. With "?standIns" there is only the
 * application, which begins with its sign-in page. "?standIns=/signList,/taskList" replaces these screens by plain
 * pages, which show a journey their arguments. "&tryout" opens the try-out page in this case, too.
 */
await startApp()
navigation.register(routes)
const query = new URLSearchParams(location.search)
const standIns = query.get('standIns')
if (standIns) registerStandIns(standIns.split(',') as RouteName[])
if (standIns === null || query.has('tryout')) void navigation.openPage(() => <TryOutPage />)
