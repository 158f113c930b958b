import { useLayoutEffect } from 'react'
import type { ElementMethods, MiniAppElementHolder } from '../host/MiniAppElementStore'

/**
 * What the script can call on an element while it is drawn. Parameters that aren't a map reach no method.
 *
 *   useMethods(element, { jumpToPage: ({ page }) => … })
 */
export function useMethods(element: MiniAppElementHolder, methods: ElementMethods) {
  useLayoutEffect(() => {
    element.methods = methods
    return () => {
      if (element.methods === methods) element.methods = {}
    }
  })
}
