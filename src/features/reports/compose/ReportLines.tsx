import {
  closestCenter,
  DndContext,
  type DragEndEvent,
  DragOverlay,
  KeyboardSensor,
  PointerSensor,
} from '@dnd-kit/core'
import { useState } from 'react'
import { useControllerState } from '../../../state/hooks'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { toNextPlace } from '../../../ui_kit/rows/toNextPlace'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { importantOnes, linesWith, type ReportLine } from './lines'
import type { ReportComposeController } from './ReportComposeController'
import { LineText, ReportLineItem } from './ReportLineItem'
import styles from './ReportLines.module.css'

/** The documents of the report in their order. People can sort them, mark them and comment on them. */
export function ReportLines({ compose }: { compose: ReportComposeController }) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const { lines, lineQuery } = useControllerState(compose)
  const shown = linesWith(lines, lineQuery)
  return (
    <>
      <h2 className={styles.heading}>
        {t('selected_list')} ({lines.length}) - {t('important')} ({importantOnes(lines).length})
      </h2>
      {isTablet && (
        <search className={styles.search}>
          <AppTextField
            hint={t('hint_search_document')}
            searchIcon="start"
            value={lineQuery}
            onChange={(text) => compose.lineQueryChanged(text)}
          />
        </search>
      )}
      <div className={styles.scroller}>
        {shown.length > 0 ? (
          <SortableLines compose={compose} shown={shown} canMove={lineQuery.trim() === ''} />
        ) : (
          <EmptyDataView message={t('no_data')} />
        )}
      </div>
    </>
  )
}

/** People can only sort the whole list, because a search may hide lines between those that it shows. */
function SortableLines({ compose, shown, canMove }: SortableLinesProps) {
  const t = useTexts()
  const [draggedId, setDraggedId] = useState<number | null>(null)
  const dragged = shown.find(({ documentId }) => documentId === draggedId)
  const titleOf = (id: unknown) => shown.find(({ documentId }) => documentId === id)?.title
  const placeOf = (id: unknown) => shown.findIndex(({ documentId }) => documentId === id)
  const drop = ({ active, over }: DragEndEvent) => {
    setDraggedId(null)
    if (over) compose.lineMoved(active.id as number, placeOf(over.id))
  }
  return (
    <DndContext
      sensors={sensors}
      collisionDetection={closestCenter}
      // While people drag, the list only scrolls up and down. Sideways it would show the actions of a row.
      autoScroll={{ threshold: { x: 0, y: 0.2 } }}
      accessibility={{
        screenReaderInstructions: { draggable: t('move_line_help') },
        announcements: {
          onDragStart: ({ active }) => `${t('move')} ${titleOf(active.id)}`,
          onDragOver: ({ over }) => (over ? `${placeOf(over.id) + 1}` : undefined),
          onDragEnd: () => undefined,
          onDragCancel: () => undefined,
        },
      }}
      onDragStart={({ active }) => setDraggedId(active.id as number)}
      onDragCancel={() => setDraggedId(null)}
      onDragEnd={drop}
    >
      <ol className={styles.lines}>
        {shown.map((line, index) => (
          <ReportLineItem
            key={line.documentId}
            compose={compose}
            line={line}
            number={index + 1}
            canMove={canMove}
            isBelowDragged={draggedId !== null && index > placeOf(draggedId)}
          />
        ))}
      </ol>
      <DragOverlay dropAnimation={null}>
        {dragged && (
          <div className={styles.lifted}>
            <LineText line={dragged} />
          </div>
        )}
      </DragOverlay>
    </DndContext>
  )
}

interface SortableLinesProps {
  compose: ReportComposeController
  shown: readonly ReportLine[]
  canMove: boolean
}

/** The line moves as soon as the finger does, because a finger on the handle doesn't scroll the list. */
const sensors = [
  { sensor: PointerSensor, options: { activationConstraint: { distance: 4 } } },
  { sensor: KeyboardSensor, options: { coordinateGetter: toNextPlace } },
]
