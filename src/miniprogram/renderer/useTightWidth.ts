import { useLayoutEffect, useRef } from 'react'

/**
 * Makes what is broken into lines, in a box of its own, no wider than the longest one. CSS leaves it as wide as its
 * surroundings.
 */
export function useTightWidth<Lines extends HTMLElement>(isWanted: boolean) {
  const lines = useRef<Lines>(null)
  useLayoutEffect(() => {
    const { style, parentElement: box } = lines.current ?? {}
    if (!isWanted || !lines.current || !style || !box?.parentElement) return
    const content = document.createRange()
    content.selectNodeContents(lines.current)
    const { justifyContent } = style
    const shrink = () => {
      Object.assign(style, { width: '', justifyContent: 'flex-start' })
      const { width } = content.getBoundingClientRect()
      Object.assign(style, { width: `${Math.ceil(width)}px`, justifyContent })
    }
    const observer = new ResizeObserver(shrink)
    observer.observe(box.parentElement)
    return () => observer.disconnect()
  })
  return lines
}
