import { useLayoutEffect, useRef } from 'react'
import { useScreenSize } from '../../ui_kit/look/useLayout'
import { useRooms } from './Box'

/**
 * Makes what is broken into lines, in a box of its own, no wider than the longest one. CSS leaves it as wide as its
 * surroundings.
 */
export function useTightWidth<Lines extends HTMLElement>(isWanted: boolean) {
  const lines = useRef<Lines>(null)
  const isLoose = useRooms().x === 'loose'
  // There may be more room by now.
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

/** All at once: a browser lays the page out anew for each that is measured after another one was changed. */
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

/** Of the longest line. What is around it may be drawn larger or smaller, also for a moment. */
function widthOf(lines: HTMLElement) {
  const content = document.createRange()
  content.selectNodeContents(lines)
  const part = content.getBoundingClientRect().width / lines.getBoundingClientRect().width
  const room = Number.parseFloat(getComputedStyle(lines).width)
  const width = part * room + 0.1
  return width < room ? `${width}px` : ''
}
