import type { LoadedState } from '../../state/Loaded'

/** As the home page shows it: "–" when it did not come, and nothing while it is on its way. */
export function figureOf<Value>(
  { status, value }: LoadedState<Value>,
  figure: (value: Value) => number | null,
) {
  if (value !== null) return figure(value) ?? 0
  return status === 'failed' ? '–' : ''
}
