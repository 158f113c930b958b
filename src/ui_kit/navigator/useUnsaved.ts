import { useContext, useEffect } from 'react'
import { navigation } from './NavigationService'
import { Place } from './Place'

/**
 * Where something typed or chosen would be lost: every way out of the page, dialog or sheet asks first. Its
 * `close` doesn't, which is for who has saved it. A page of the main screen lives on behind the others: what leads to it
 * anew asks.
 *
 *   useUnsaved(text !== template.name)
 */
export function useUnsaved(isChanged: boolean) {
  const { layer, page } = useContext(Place)
  useEffect(() => {
    if (isChanged && layer) return navigation.steps.addUnsaved(layer.id, page)
  }, [isChanged, layer, page])
}

/** For what is kept when the person leaves the form: only a reload or the tab's × would lose it, and asks. */
export function useLostByReload(isChanged: boolean) {
  useEffect(() => {
    // No layer has this number: leaving one doesn't ask.
    if (isChanged) return navigation.steps.addUnsaved(0)
  }, [isChanged])
}
