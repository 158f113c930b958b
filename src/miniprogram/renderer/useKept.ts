import { useControllerState } from '../../state/hooks'
import { StateController } from '../../state/StateController'
import type { MiniAppElementHolder } from '../host/MiniAppElementStore'

/** As `useState`, for what a person has chosen in an element: a row that was scrolled away shows it again. */
export function useKept<Value>(element: MiniAppElementHolder, name: string, initial: Value) {
  const kept = element.keep(name, () => new Kept<Value>({ value: initial }))
  return [useControllerState(kept).value, kept.changed] as const
}

class Kept<Value> extends StateController<{ readonly value: Value }> {
  changed = (value: Value) => this.emit({ value })
}
