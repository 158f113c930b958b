import { ChevronDown, ChevronUp, Plus } from 'lucide-react'
import { memo, type ReactNode, useEffect, useRef, useState } from 'react'
import type { SysOrganization } from '../../../models/UserInfo'
import { CommentAttachments } from '../../../shared/attachments/CommentAttachments'
import { FormFields } from '../../../shared/forms/FormFields'
import { type Faults, firstOf } from '../../../shared/forms/faults'
import { useFormDraft } from '../../../shared/forms/useFormDraft'
import { useController, useControllerState } from '../../../state/hooks'
import { FloatingButton } from '../../../ui_kit/buttons/FloatingButton'
import { RemoveButton } from '../../../ui_kit/buttons/RemoveButton'
import { FormBody } from '../../../ui_kit/forms/FormBody'
import { FormButtons } from '../../../ui_kit/forms/FormButtons'
import { ExpandableSection } from '../../../ui_kit/sections/ExpandableSection'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './MissionCreateForm.module.css'
import { NewMissionController } from './NewMissionController'
import { itemFaults, type NewItem, type NewMissionFacts } from './newMission'
import { assignmentRows, furtherAssignmentRows, furtherItemRows, itemRows, originRows } from './rows'

/** The form for a new mission: who assigns it, and below that each item to be done. */
export function MissionCreateForm({ facts, onDone }: { facts: NewMissionFacts; onDone(): void }) {
  const t = useTexts()
  const mission = useController(() => new NewMissionController(facts))
  const { values, faults, isChanged } = useControllerState(mission.form)
  useFormDraft(`mission ${facts.document?.documentId ?? ''}`, mission.form, mission.restored)
  return (
    <>
      <div className={styles.form}>
        <FormBody>
          <Assignment mission={mission} facts={facts} />
          {values.items.map((item, index) => (
            <Item
              key={item.localId}
              mission={mission}
              facts={facts}
              item={item}
              index={index}
              assignUnit={values.assignUnit}
              // Missing fields are marked only after the first attempt to save.
              isMarked={Boolean(faults.items)}
              isOnly={values.items.length === 1}
            />
          ))}
        </FormBody>
        <FloatingButton label={t('add_mission_item')} onClick={() => mission.itemAdded()}>
          <Plus size={24} aria-hidden />
        </FloatingButton>
      </div>
      <FormButtons
        isChanged={isChanged}
        cancelLabel={t('cancel_template')}
        confirmLabel={t('save')}
        onConfirm={async () => (await mission.saveRequested()) && onDone()}
      />
    </>
  )
}

interface PartProps {
  mission: NewMissionController
  facts: NewMissionFacts
}

function Assignment({ mission, facts: { catalog } }: PartProps) {
  const t = useTexts()
  const { values, faults } = useControllerState(mission.form)
  const form = { values, faults, onChange: mission.changed }
  return (
    <section className={styles.part}>
      <ExpandableSection title={t('info_assign')} contentKey={keyOf({ ...faults, items: null })}>
        <FormFields rows={assignmentRows(catalog, mission.managers, values)} {...form} />
        <Further isWanted={Boolean(faults.originDocuments)}>
          <FormFields rows={furtherAssignmentRows(values)} {...form} />
          <h3>
            {t('origin')} <span>*</span>
          </h3>
          <FormFields rows={originRows} {...form} />
          <CommentAttachments controller={mission.originFiles} />
          <h3>{t('file_attach')}</h3>
          <CommentAttachments controller={mission.uploadedFiles} />
        </Further>
      </ExpandableSection>
    </section>
  )
}

interface ItemProps extends PartProps {
  item: NewItem
  index: number
  assignUnit: SysOrganization | null
  isMarked: boolean
  isOnly: boolean
}

/** One item of the mission. It is memoised, so that it isn't drawn again while people type in another item. */
const Item = memo(function Item({ mission, facts, item, index, assignUnit, isMarked, isOnly }: ItemProps) {
  const t = useTexts()
  const faults = isMarked ? itemFaults(item, assignUnit) : {}
  const { localId } = item
  const form = {
    values: item,
    faults,
    onChange: (changes: Partial<NewItem>) => mission.itemChanged(localId, changes),
  }
  const title = `${t('unit_mission_lable')} ${index + 1}`
  // Scroll to an added item, because people want to fill it in.
  const section = useRef<HTMLElement>(null)
  const isAdded = useRef(index > 0)
  useEffect(() => {
    if (isAdded.current) section.current?.scrollIntoView({ behavior: 'smooth' })
  }, [])
  const remove = !isOnly && <RemoveButton name={title} onRemove={() => mission.itemRemoved(localId)} />
  return (
    <section ref={section} className={styles.part}>
      <ExpandableSection title={title} trailing={remove} contentKey={keyOf(faults)}>
        <FormFields rows={itemRows(facts.catalog)} {...form} />
        <Further isWanted={Boolean(faults.unitCombination)}>
          <FormFields rows={furtherItemRows(facts.catalog)} {...form} />
        </Further>
      </ExpandableSection>
    </section>
  )
})

/** Changes when a fault appears. That opens a closed section, so that people see the fault. */
const keyOf = <Values,>(faults: Faults<Values>) => (firstOf(faults) ? 'faulty' : 'right')

/** Optional fields. They are hidden until people open them, or until one of them has a fault. */
function Further({ isWanted, children }: { isWanted: boolean; children: ReactNode }) {
  const t = useTexts()
  const [isOpen, setOpen] = useState(false)
  // The fields stay open after the correction, because people may still be typing there.
  if (isWanted && !isOpen) setOpen(true)
  const Icon = isOpen ? ChevronUp : ChevronDown
  return (
    <>
      {isOpen && <div className={styles.further}>{children}</div>}
      {!isWanted && (
        <button
          type="button"
          className={styles.toggle}
          aria-expanded={isOpen}
          onClick={() => setOpen(!isOpen)}
        >
          {t(isOpen ? 'collapse' : 'expands')}
          <Icon size={20} aria-hidden />
        </button>
      )}
    </>
  )
}
