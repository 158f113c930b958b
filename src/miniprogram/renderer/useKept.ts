import { useControllerState } from '../../state/hooks'
import { StateController } from '../../state/StateController'
import type { MiniAppElementHolder } from '../host/MiniAppElementStore'

/** Like `useState`, for something that a person has chosen in an element. It is kept while the row is scrolled away. */
export function useKept<Value>(element: MiniAppElementHolder, name: string, initial: Value) {
  const kept = element.keep(name, () => new Kept<Value>({ value: initial }))
  return [useControllerState(kept).value, kept.changed] as const
}

class Kept<Value> extends StateController<{ readonly value: Value }> {
  changed = (value: Value) => this.emit({ value })
}
