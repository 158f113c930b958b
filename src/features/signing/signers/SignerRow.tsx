import { useDraggable, useDroppable } from '@dnd-kit/core'
import { GripVertical } from 'lucide-react'
import type { SignerNode } from '../../../services/sign/SignerNode'
import { RemoveButton } from '../../../ui_kit/buttons/RemoveButton'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { Lifted } from './dragging'
import styles from './SignerRow.module.css'
import { type DropPlace, isAdded } from './signerSteps'

/** A signer. People can drag the row after a long press, or use the keyboard on its handle. */
export function SignerRow({ id, signer, isFixed, onRemove }: SignerRowProps) {
  const t = useTexts()
  const isMovable = signer.isPending && !isFixed
  const drag = useDraggable({ id, disabled: !isMovable, data: { signer } satisfies Lifted })
  const drop = useDroppable({
    id: `onto ${id}`,
    disabled: !signer.isPending,
    data: { side: 'onto', target: signer } satisfies DropPlace,
  })
  const place = (element: HTMLElement | null) => {
    drag.setNodeRef(element)
    drop.setNodeRef(element)
  }
  return (
    <div
      ref={place}
      className={styles.row}
      data-lifted={drag.isDragging || undefined}
      data-over={(drop.isOver && !drag.isDragging) || undefined}
      data-movable={isMovable || undefined}
      {...drag.listeners}
    >
      {isMovable && (
        <button
          type="button"
          ref={drag.setActivatorNodeRef}
          className={styles.handle}
          aria-label={`${t('move')} ${signer.fullName}`}
          aria-describedby={drag.attributes['aria-describedby']}
        >
          <GripVertical size={20} aria-hidden />
        </button>
      )}
      <SignerCard signer={signer} />
      {isAdded(signer) && <RemoveButton name={signer.fullName} onRemove={() => onRemove(signer)} />}
    </div>
  )
}

interface SignerRowProps {
  /** The place in the order, such as "2.1". */
  id: string
  signer: SignerNode
  isFixed: boolean
  onRemove(signer: SignerNode): void
}

export function SignerCard({ signer }: { signer: SignerNode }) {
  const t = useTexts()
  const { fullName, positionName, isPending, isSigned } = signer
  return (
    <div className={styles.signer}>
      <strong>{fullName}</strong>
      {!isPending && <em data-signed={isSigned || undefined}>{t(isSigned ? 'is_signed' : 'signing')}</em>}
      <small>{positionName}</small>
    </div>
  )
}

/** The gap before or after a step, where people can drop a signer, unless that step has already begun. */
export function Gap({ id, ...place }: { id: string } & DropPlace) {
  const { setNodeRef, isOver } = useDroppable({ id, disabled: !place.target.isPending, data: place })
  return <div ref={setNodeRef} className={styles.gap} data-over={isOver || undefined} />
}
