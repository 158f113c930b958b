import { useContext, useEffect } from 'react'
import { navigation } from './NavigationService'
import { Place } from './Place'

/**
 * While `isChanged`, every way out of the page, dialog or sheet asks first, because input would be lost. Only its
 * `close` doesn't ask: call it after saving. A page of the main screen stays alive behind the others, so it asks only
 * before it starts anew.
 *
 *   useUnsaved(text !== template.name)
 */
export function useUnsaved(isChanged: boolean) {
  const { layer, page } = useContext(Place)
  useEffect(() => {
    if (isChanged && layer) return navigation.steps.addUnsaved(layer.id, page)
  }, [isChanged, layer, page])
}

/**
 * Use this for input that is kept when people leave the form. They are only asked before they reload the page or close
 * the tab, because that would lose the input.
 */
export function useLostByReload(isChanged: boolean) {
  useEffect(() => {
    // No layer has the id 0, so people can leave the form without being asked.
    if (isChanged) return navigation.steps.addUnsaved(0)
  }, [isChanged])
}
