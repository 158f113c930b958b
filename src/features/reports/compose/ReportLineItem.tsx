import { useDraggable, useDroppable } from '@dnd-kit/core'
import { ArrowUpToLine, GripVertical, Pencil, Star, Trash2 } from 'lucide-react'
import { IconButton } from '../../../ui_kit/buttons/IconButton'
import { SwipeRow } from '../../../ui_kit/rows/SwipeRow'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { showOpinion } from './DocumentOpinionPopup'
import type { ReportLine } from './lines'
import type { ReportComposeController } from './ReportComposeController'
import styles from './ReportLines.module.css'

/** A document of the report. People can drag it by its handle. Pulling the row sideways shows further actions. */
export function ReportLineItem({ compose, line, number, canMove, isBelowDragged }: ReportLineItemProps) {
  const t = useTexts()
  const { documentId, title, isImportant } = line
  const drag = useDraggable({ id: documentId, disabled: !canMove })
  const drop = useDroppable({ id: documentId })
  const open = (isEditing: boolean) =>
    showOpinion(line, compose.state.reportDate, {
      isEditing,
      onSave: (text) => compose.opinionChanged(documentId, text),
    })
  const actions = [
    {
      icon: ArrowUpToLine,
      label: t('move_to_top'),
      tone: 'yellow',
      run: () => compose.lineMoved(documentId, 0),
    },
    { icon: Trash2, label: t('remove'), tone: 'red', run: () => compose.lineRemoved(documentId) },
  ] as const
  return (
    <li
      ref={drop.setNodeRef}
      className={styles.item}
      data-lifted={drag.isDragging || undefined}
      data-drop={drop.isOver && !drag.isDragging ? (isBelowDragged ? 'after' : 'before') : undefined}
    >
      <SwipeRow actions={actions}>
        <div ref={drag.setNodeRef} className={styles.line}>
          <span className={styles.number}>{number}</span>
          {canMove && (
            <button
              type="button"
              ref={drag.setActivatorNodeRef}
              className={styles.handle}
              aria-label={`${t('move')} ${title}`}
              aria-describedby={drag.attributes['aria-describedby']}
              {...drag.listeners}
            >
              <GripVertical size={20} aria-hidden />
            </button>
          )}
          <div className={styles.text}>
            <LineText line={line} />
            <button type="button" aria-label={`${t('view_detail')} ${title}`} onClick={() => open(false)}>
              {t('view_detail')}
            </button>
          </div>
          <IconButton icon={Pencil} label={`${t('update_opinion')} ${title}`} onClick={() => open(true)} />
          <span className={styles.star}>
            <IconButton
              icon={Star}
              label={`${t('important')} ${title}`}
              aria-pressed={isImportant !== 0}
              onClick={() => compose.importanceToggled(documentId)}
            />
          </span>
        </div>
      </SwipeRow>
    </li>
  )
}

interface ReportLineItemProps {
  compose: ReportComposeController
  line: ReportLine
  number: number
  canMove: boolean
  /** If true, a line that is dropped here lands after this one, otherwise before it. */
  isBelowDragged: boolean
}

export function LineText({ line: { documentId, title, comment } }: { line: ReportLine }) {
  const t = useTexts()
  return (
    <>
      <p>
        <strong>
          <span className={styles.accent}>{documentId}</span> {title}
        </strong>
      </p>
      <p>
        <strong>{t('opinion_transfer')}:</strong> {comment}
      </p>
    </>
  )
}
