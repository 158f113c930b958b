import type { ClientRect, KeyboardCoordinateGetter } from '@dnd-kit/core'

/** Lets the arrow keys move a dragged element from one possible place to the next. */
export const toNextPlace: KeyboardCoordinateGetter = (event, { currentCoordinates, context }) => {
  const direction = { ArrowDown: 1, ArrowUp: -1 }[event.code]
  const { collisionRect, droppableContainers, droppableRects } = context
  if (!direction || !collisionRect) return undefined
  event.preventDefault()
  const here = middleOf(collisionRect)
  const ways = droppableContainers
    .getEnabled()
    .flatMap(({ id }) => droppableRects.get(id) ?? [])
    .map((place) => (middleOf(place) - here) * direction)
    .filter((way) => way > 1)
  if (ways.length === 0) return undefined
  return { ...currentCoordinates, y: currentCoordinates.y + Math.min(...ways) * direction }
}

const middleOf = ({ top, height }: ClientRect) => top + height / 2
