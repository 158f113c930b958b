import {
  type Announcements,
  closestCenter,
  type DndContextProps,
  KeyboardSensor,
  MouseSensor,
  pointerWithin,
  TouchSensor,
} from '@dnd-kit/core'
import type { SignerNode } from '../../../services/sign/SignerNode'
import { toNextPlace } from '../../../ui_kit/rows/toNextPlace'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { type DropPlace, membersOf } from './signerSteps'

/** A drag begins with a long press, because a finger that moves at once scrolls the list. */
const press = { activationConstraint: { delay: 500, tolerance: 8 } }

export const dragSettings: Pick<DndContextProps, 'sensors' | 'collisionDetection'> = {
  sensors: [
    { sensor: MouseSensor, options: press },
    { sensor: TouchSensor, options: press },
    { sensor: KeyboardSensor, options: { coordinateGetter: toNextPlace } },
  ],
  collisionDetection: (found) => (found.pointerCoordinates ? pointerWithin(found) : closestCenter(found)),
}

export function useDragTexts(): DndContextProps['accessibility'] {
  const t = useTexts()
  const announcements: Announcements = {
    onDragStart: ({ active }) => `${t('move')} ${(active.data.current as Lifted).signer.fullName}`,
    onDragOver({ over }) {
      if (!over) return undefined
      const { side, target } = over.data.current as DropPlace
      const names = membersOf(target).map(({ fullName }) => fullName)
      return `${t(placeNames[side])} ${names.join(', ')}`
    },
    onDragEnd: () => undefined,
    onDragCancel: () => undefined,
  }
  return { announcements, screenReaderInstructions: { draggable: t('move_signer_help') } }
}

/** The data that a row has while people drag it. */
export interface Lifted {
  readonly signer: SignerNode
}

const placeNames = { before: 'move_before', onto: 'move_onto', after: 'move_after' } as const
