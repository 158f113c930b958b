import { useLayoutEffect } from 'react'
import type { ElementMethods, MiniAppElementHolder } from '../host/MiniAppElementStore'

/**
 * Offers methods that the script can call on an element while it is drawn.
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
