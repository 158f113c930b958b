import { useContext, useEffect, useEffectEvent } from 'react'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import { Place } from '../navigator/Place'

/**
 * Use this in a field that can contain text that was typed but not chosen. If people then confirm the form, `show` is
 * called once instead of sending the form.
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

/** Use this in the button that confirms a form. Returns a function that tells whether the form may be sent. */
export function useSettled() {
  const { layer, page } = useContext(Place)
  return () => {
    const fields = [...unsettled].filter((field) => field.layer === layer?.id && field.page === page)
    if (fields.length === 0) return true
    // The next tap sends the form. People must first see what the fields contain, so a double tap doesn't count.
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
