import { useLayoutEffect, useRef } from 'react'
import { useScreenSize } from '../../ui_kit/look/useLayout'
import { useRooms } from './Box'

/** Makes a box with several lines only as wide as its longest line. CSS would make it as wide as its surroundings. */
export function useTightWidth<Box extends HTMLElement>(isWanted: boolean) {
  const ref = useRef<Box>(null)
  const isLoose = useRooms().x === 'loose'
  // Draws again when the screen changes: there may be more room.
  useScreenSize()
  useLayoutEffect(() => {
    const box = ref.current
    if (!box || !isWanted || !isLoose) return
    const parts = [box, ...box.children]
    for (const part of parts) {
      boxAround.set(part, box)
      sizes.observe(part)
    }
    return () => {
      for (const part of parts) sizes.unobserve(part)
    }
  })
  return ref
}

const boxAround = new WeakMap<Element, HTMLElement>()

/**
 * Measures all boxes together. If each one was changed and then measured, the browser would lay out the page each time.
 */
const sizes = new ResizeObserver((changes) => {
  const boxes = [...new Set(changes.flatMap(({ target }) => boxAround.get(target) ?? []))]
  const alignments = boxes.map(({ style }) => style.justifyContent)
  for (const { style } of boxes) {
    style.width = ''
    // Children that are spread over the box would seem to fill it.
    style.justifyContent &&= 'flex-start'
  }
  const widths = boxes.map(tightWidthOf)
  for (const [index, { style }] of boxes.entries())
    Object.assign(style, { width: widths[index], justifyContent: alignments[index] })
})

/**
 * Returns the width of the longest line, or "" if that line fills the box. Something around the box may be scaled, even
 * if only for a moment, so only proportions are measured.
 */
function tightWidthOf(box: HTMLElement) {
  const content = document.createRange()
  content.selectNodeContents(box)
  const filledPart = content.getBoundingClientRect().width / box.getBoundingClientRect().width
  const fullWidth = Number.parseFloat(getComputedStyle(box).width)
  // Adds 0.1 pixels, because with a rounded width the line might break.
  const width = filledPart * fullWidth + 0.1
  return width < fullWidth ? `${width}px` : ''
}
