import { DndContext, type DragEndEvent, DragOverlay } from '@dnd-kit/core'
import { useEffect, useRef, useState } from 'react'
import type { SignerNode } from '../../../services/sign/SignerNode'
import { useControllerState } from '../../../state/hooks'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { AddSignersController } from './AddSignersController'
import { dragSettings, type Lifted, useDragTexts } from './dragging'
import styles from './SignerGroupEditor.module.css'
import { Gap, SignerCard, SignerRow } from './SignerRow'
import { type DropPlace, isAdded } from './signerSteps'

/** Shows the signers in their order. People can change this order by dragging those whose turn hasn't come yet. */
export function SignerGroupEditor({ order }: { order: AddSignersController }) {
  const { steps } = useControllerState(order)
  const [dragged, setDragged] = useState<SignerNode | null>(null)
  const accessibility = useDragTexts()
  const start = useRef<HTMLLIElement>(null)
  // Scroll to the signer who was added last, or else to the present step, because the first steps may be done.
  const shownFirst = steps.findLast(isAdded) ?? steps.find(({ isCurrent }) => isCurrent)
  useEffect(() => void start.current?.scrollIntoView({ block: 'start' }), [])

  const { keepLastSignerLast } = order.given
  const isFixed = (step: SignerNode) => keepLastSignerLast && step === steps.at(-1)
  const drop = ({ active, over }: DragEndEvent) => {
    setDragged(null)
    const { signer } = active.data.current as Lifted
    if (over) order.signerDropped(signer, over.data.current as DropPlace)
  }
  const last = steps.at(-1)
  return (
    <DndContext
      {...dragSettings}
      accessibility={accessibility}
      onDragStart={({ active }) => setDragged((active.data.current as Lifted).signer)}
      onDragCancel={() => setDragged(null)}
      onDragEnd={drop}
    >
      <div className={styles.scroller}>
        <ol className={styles.steps}>
          {steps.map((step, index) => (
            <li
              // biome-ignore lint/suspicious/noArrayIndexKey: new steps have no id yet
              key={index}
              ref={step === shownFirst ? start : undefined}
              className={styles.step}
              data-pending={step.isPending || undefined}
            >
              <Gap id={`before ${index}`} side="before" target={step} />
              <Step order={order} step={step} number={index + 1} isFixed={isFixed(step)} />
            </li>
          ))}
        </ol>
        {last && !isFixed(last) && <Gap id="end" side="after" target={last} />}
      </div>
      <DragOverlay dropAnimation={null}>
        {dragged && (
          <div className={styles.lifted}>
            <SignerCard signer={dragged} />
          </div>
        )}
      </DragOverlay>
    </DndContext>
  )
}

function Step({ order, step, number, isFixed }: StepProps) {
  const t = useTexts()
  const { parallelMode } = order.given
  const remove = (signer: SignerNode) => order.signerRemoved(signer)
  const title = parallelMode && (
    <h4>
      {t('group')} {number}
    </h4>
  )
  return (
    <div className={styles.card} data-group={parallelMode || undefined}>
      {title}
      {step.children.length === 0 ? (
        <SignerRow id={`${number}`} signer={step} isFixed={isFixed} onRemove={remove} />
      ) : (
        step.children.map((member, index) => (
          <SignerRow
            // biome-ignore lint/suspicious/noArrayIndexKey: new signers have no id yet
            key={index}
            id={`${number}.${index + 1}`}
            signer={member}
            isFixed={isFixed}
            onRemove={remove}
          />
        ))
      )}
    </div>
  )
}

interface StepProps {
  order: AddSignersController
  step: SignerNode
  number: number
  /** If true, nobody can move this step or add a person to it. */
  isFixed: boolean
}
