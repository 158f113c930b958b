import type { LoadedState } from '../../state/Loaded'

/** Returns a figure for the home page: "–" if it couldn't be loaded, "" while it is loading. */
export function figureOf<Value>(
  { status, value }: LoadedState<Value>,
  figure: (value: Value) => number | null,
) {
  if (value !== null) return figure(value) ?? 0
  return status === 'failed' ? '–' : ''
}
