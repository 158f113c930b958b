import { useController, useControllerState } from '../../state/hooks'
import { StateController } from '../../state/StateController'

/**
 * Loads suggestions for the text in a field:
 *
 *   const units = useSuggestions((text, signal) => (text ? findUnits(text, signal) : []))
 *   <DropdownSearchField {...units} … />
 */
export function useSuggestions<Item>(find: FindSuggestions<Item>) {
  const controller = useController(() => new SuggestionController<Item>())
  const state = useControllerState(controller)
  return { ...state, onSearch: (text: string) => void controller.textChanged(text, find) }
}

/** Searches when people pause while typing. Results for an earlier text are never shown. */
export class SuggestionController<Item> extends StateController<SuggestionState<Item>> {
  constructor() {
    super({ suggestions: [], status: 'ready' })
  }

  textChanged = this.latest(async (signal, text: string, find: FindSuggestions<Item>) => {
    this.emit({ suggestions: [], status: 'searching' })
    if (text) await new Promise<void>((resolve) => this.after(300, resolve))
    if (signal.aborted) return
    try {
      const suggestions = await find(text, signal)
      if (!signal.aborted) this.emit({ suggestions, status: 'ready' })
    } catch (error) {
      if (signal.aborted) return
      StateController.observer?.failed(this, error)
      this.emit({ status: 'failed' })
    }
  })
}

/** Returns the suggestions for `text`, which is usually empty when the field has just been opened. */
export type FindSuggestions<Item> = (
  text: string,
  signal: AbortSignal,
) => readonly Item[] | Promise<readonly Item[]>

export interface SuggestionState<Item> {
  readonly suggestions: readonly Item[]
  readonly status: 'searching' | 'ready' | 'failed'
}
