import { type ReactNode, useEffect } from 'react'
import { useController, useControllerState } from '../../state/hooks'
import { Loaded } from '../../state/Loaded'
import { useFailedLoad } from '../lists/useFailedLoad'
import { navigation } from './NavigationService'
import type { RouteName, RouteTable } from './routes'
import { FailedScreen, ScreenGuard } from './ScreenGuard'

/**
 * Draws a screen inside another one, such as a tab of the main screen or a card of the home page.
 *
 *   <NamedScreen name="home/rooms" />
 */
export function NamedScreen<Name extends RouteName>(screen: NamedScreenProps<Name>) {
  const { name, args, close = () => {}, placeholder = null } = screen
  const code = useController(
    () => new Loaded((_, name: RouteName) => navigation.load(name)),
    (code) => code.load(name),
  )
  const { status, value: Screen, error } = useControllerState(code)
  useEffect(() => {
    if (error) reportError(error)
  }, [error])
  const retry = useFailedLoad(code, false)
  if (status === 'failed') return <FailedScreen fault="load_failed" onReload={retry} />
  if (!Screen) return placeholder
  return (
    <ScreenGuard>
      <Screen args={args} close={close} />
    </ScreenGuard>
  )
}

type NamedScreenProps<Name extends RouteName> = GivenTo<Name> & {
  name: Name
  close?(result?: RouteTable[Name]['result']): void
  /** Shown until the code of the screen has loaded. */
  placeholder?: ReactNode
}

type GivenTo<Name extends RouteName> = undefined extends RouteTable[Name]['args']
  ? { args?: RouteTable[Name]['args'] }
  : { args: RouteTable[Name]['args'] }
