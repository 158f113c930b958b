import { useContext, useEffect, useEffectEvent } from 'react'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import { Place } from '../navigator/Place'

/**
 * For a field in which something was typed that is no choice. The button that confirms the form around it calls `show`
 * once, instead of sending what the person didn't mean.
 */
export function useUnsettled(isUnsettled: boolean, show: () => void) {
  const { layer, page } = useContext(Place)
  const shown = useEffectEvent(show)
  useEffect(() => {
    if (!isUnsettled) return
    const field = { layer: layer?.id, page, show: () => shown() }
    unsettled.add(field)
    return () => void unsettled.delete(field)
  }, [isUnsettled, layer, page])
}

/** For that button, when it is pressed: whether the form can go out. */
export function useSettled() {
  const { layer, page } = useContext(Place)
  return () => {
    const fields = [...unsettled].filter((field) => field.layer === layer?.id && field.page === page)
    if (fields.length === 0) return true
    // The next tap sends what the fields show by then: people have to see it first.
    ignoreSecondTap()
    for (const { show } of fields) show()
    return false
  }
}

const unsettled = new Set<UnsettledField>()

interface UnsettledField {
  readonly layer: number | undefined
  readonly page: string | undefined
  show(): void
}
