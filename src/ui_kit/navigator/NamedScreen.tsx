import type { ReactNode } from 'react'
import { useController, useControllerState } from '../../state/hooks'
import { StateController } from '../../state/StateController'
import { type AnyScreen, navigation } from './NavigationService'
import type { RouteName } from './routes'
import { FailedScreen, ScreenGuard } from './ScreenGuard'

/**
 * A screen inside another one: a tab of the main screen, a card of the home page. Whoever places it asks
 * `navigation.has(name)` first.
 *
 *   {navigation.has('home/rooms') && <NamedScreen name="home/rooms" />}
 */
export function NamedScreen({ name, args, close = () => {}, placeholder = null }: NamedScreenProps) {
  const code = useController(
    () => new ScreenCode(name),
    (code) => code.loadRequested(),
  )
  const { Screen, hasFailed } = useControllerState(code)
  if (hasFailed) return <FailedScreen onReload={() => code.loadRequested()} />
  if (!Screen) return placeholder
  return (
    <ScreenGuard>
      <Screen args={args} close={close} />
    </ScreenGuard>
  )
}

interface NamedScreenProps {
  name: RouteName
  args?: unknown
  close?(result?: unknown): void
  /** Until its code has come. */
  placeholder?: ReactNode
}

class ScreenCode extends StateController<{
  readonly Screen: AnyScreen | null
  readonly hasFailed: boolean
}> {
  constructor(private readonly name: RouteName) {
    super({ Screen: null, hasFailed: false })
  }

  loadRequested = this.single(async () => {
    try {
      this.emit({ Screen: await navigation.load(this.name), hasFailed: false })
    } catch (error) {
      reportError(error)
      this.emit({ hasFailed: true })
    }
  })
}
