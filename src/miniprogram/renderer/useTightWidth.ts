import { useLayoutEffect, useRef } from 'react'
import { useScreenSize } from '../../ui_kit/look/useLayout'
import { useRooms } from './Box'

/** Makes a box with several lines only as wide as its longest line. CSS would make it as wide as its surroundings. */
export function useTightWidth<Lines extends HTMLElement>(isWanted: boolean) {
  const lines = useRef<Lines>(null)
  const isLoose = useRooms().x === 'loose'
  // Draws again when the screen changes: there may be more room.
  useScreenSize()
  useLayoutEffect(() => {
    const { current } = lines
    if (!current || !isWanted || !isLoose) return
    const parts = [current, ...current.children]
    for (const part of parts) {
      linesAround.set(part, current)
      sizes.observe(part)
    }
    return () => {
      for (const part of parts) sizes.unobserve(part)
    }
  })
  return lines
}

const linesAround = new WeakMap<Element, HTMLElement>()

/**
 * Measures all boxes together. If each one was changed and then measured, the browser would lay out the page each time.
 */
const sizes = new ResizeObserver((changes) => {
  const changed = [...new Set(changes.flatMap(({ target }) => linesAround.get(target) ?? []))]
  const placed = changed.map(({ style }) => style.justifyContent)
  for (const { style } of changed) {
    style.width = ''
    style.justifyContent &&= 'flex-start'
  }
  const widths = changed.map(widthOf)
  for (const [index, { style }] of changed.entries())
    Object.assign(style, { width: widths[index], justifyContent: placed[index] })
})

/**
 * Returns the width of the longest line. Something around it may be scaled, even if only for a moment, so only
 * proportions are measured.
 */
function widthOf(lines: HTMLElement) {
  const content = document.createRange()
  content.selectNodeContents(lines)
  const part = content.getBoundingClientRect().width / lines.getBoundingClientRect().width
  const room = Number.parseFloat(getComputedStyle(lines).width)
  const width = part * room + 0.1
  return width < room ? `${width}px` : ''
}
