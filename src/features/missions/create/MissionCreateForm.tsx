import { ChevronDown, ChevronUp, Plus, Trash2 } from 'lucide-react'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { formatDate } from '../../../models/dates'
import { PageRequest } from '../../../models/paging'
import { MissionRepository } from '../../../services/missions/MissionRepository'
import { emptyFilter } from '../../../services/missions/MissionSearch'
import { MissionStatusTab } from '../../../services/missions/MissionStatusTab'
import { MissionsChanged } from '../../../services/missions/MissionsChanged'
import { CommentAttachments } from '../../../shared/attachments/CommentAttachments'
import { FormFields } from '../../../shared/forms/FormFields'
import { type Faults, firstOf } from '../../../shared/forms/faults'
import { eventBus } from '../../../state/EventBus'
import { useController, useControllerState } from '../../../state/hooks'
import { send } from '../../../ui_kit/busy/send'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { ButtonPair } from '../../../ui_kit/buttons/ButtonPair'
import { FloatingButton } from '../../../ui_kit/buttons/FloatingButton'
import { IconButton } from '../../../ui_kit/buttons/IconButton'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { FormBody } from '../../../ui_kit/forms/FormBody'
import { useFailedLoad } from '../../../ui_kit/lists/useFailedLoad'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useUnsaved } from '../../../ui_kit/navigator/useUnsaved'
import { ExpandableSection } from '../../../ui_kit/sections/ExpandableSection'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './MissionCreateForm.module.css'
import { NewMissionController } from './NewMissionController'
import { itemFaults, missionRequest, type NewItem, type NewMission, type NewMissionFacts } from './newMission'
import { assignmentRows, furtherAssignmentRows, furtherItemRows, itemRows, originRows } from './rows'

/** Who assigns something, and below that each thing that is to be done. */
export function MissionCreateForm({ facts, onDone }: { facts: NewMissionFacts; onDone(): void }) {
  const t = useTexts()
  const mission = useController(() => new NewMissionController(facts))
  const { values, isChanged } = useControllerState(mission.form)
  useUnsaved(isChanged)
  const save = async () => {
    if (mission.form.checked() && (await create(values))) onDone()
  }
  return (
    <>
      <div className={styles.form}>
        <FormBody>
          <Assignment mission={mission} facts={facts} />
          {values.items.map((item, place) => (
            <Item key={item.localId} mission={mission} facts={facts} item={item} place={place} />
          ))}
        </FormBody>
        <FloatingButton label={t('add_mission_item')} onClick={() => mission.itemAdded()}>
          <Plus size={24} aria-hidden />
        </FloatingButton>
      </div>
      <DialogFooter>
        <ButtonPair
          cancelLabel={t('cancel_template')}
          confirmLabel={t('save')}
          onCancel={() => navigation.leave()}
          onConfirm={save}
        />
      </DialogFooter>
    </>
  )
}

/** True when the bank has it. */
async function create(mission: NewMission) {
  const missions = new MissionRepository()
  const [first] = mission.items as [NewItem]
  const { kind, isDone } = await send(() => missions.createMission(missionRequest(mission)), {
    success: translate('assign_task_success'),
    failure: serviceWordsOr('assign_task_fail'),
    async isDone(signal) {
      const search = {
        kind: 'deliver',
        status: MissionStatusTab.unClosed,
        keyword: '',
        filter: emptyFilter,
      } as const
      const { rows } = await missions.listMissions(new PageRequest(), search, signal)
      const day = formatDate('yyyy-MM-dd', first.deadline)
      // Another unit may have been given the same before.
      return first.unitProcess.every(({ sysOrganizationId }) =>
        rows.some(
          ({ missionName, orgPerformId, dateComplete }) =>
            missionName === first.content &&
            orgPerformId === sysOrganizationId &&
            dateComplete.startsWith(day),
        ),
      )
    },
    about: first.content,
  })
  // After an unclear outcome the lists may have it all the same.
  if (isDone || kind === 'unclear') eventBus.fire(new MissionsChanged())
  return isDone
}

interface PartProps {
  mission: NewMissionController
  facts: NewMissionFacts
}

function Assignment({ mission, facts: { catalog } }: PartProps) {
  const t = useTexts()
  const { values, faults } = useControllerState(mission.form)
  const { status, value: managers } = useControllerState(mission.managers)
  useFailedLoad(mission.managers, status === 'failed')
  const form = { values, faults, onChange: mission.changed }
  const shownManagers = values.assignUnit && managers ? managers : []
  return (
    <section className={styles.part}>
      <ExpandableSection title={t('info_assign')} contentKey={keyOf({ ...faults, items: null })}>
        <FormFields rows={assignmentRows(catalog, shownManagers, values)} {...form} />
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
  /** From 0 on. */
  place: number
}

function Item({ mission, facts: { catalog }, item, place }: ItemProps) {
  const t = useTexts()
  const { values, faults: all } = useControllerState(mission.form)
  // Nothing is marked before the first attempt to save it.
  const faults = all.items ? itemFaults(item, values) : {}
  const form = {
    values: item,
    faults,
    onChange: (changes: Partial<NewItem>) => mission.itemChanged(item, changes),
  }
  const title = `${t('unit_mission_lable')} ${place + 1}`
  // Whoever adds one wants to fill it in.
  const section = useRef<HTMLElement>(null)
  const isAdded = useRef(place > 0)
  useEffect(() => {
    if (isAdded.current) section.current?.scrollIntoView({ behavior: 'smooth' })
  }, [])
  const remove = values.items.length > 1 && (
    <IconButton icon={Trash2} label={`${t('remove')} ${title}`} onClick={() => mission.itemRemoved(item)} />
  )
  return (
    <section ref={section} className={styles.part}>
      <ExpandableSection title={title} trailing={remove} contentKey={keyOf(faults)}>
        <FormFields rows={itemRows(catalog)} {...form} />
        <Further isWanted={Boolean(faults.unitCombination)}>
          <FormFields rows={furtherItemRows(catalog)} {...form} />
        </Further>
      </ExpandableSection>
    </section>
  )
}

/** A folded part opens for what has to be put right in it. */
const keyOf = <Values,>(faults: Faults<Values>) => (firstOf(faults) ? 'faulty' : 'right')

/** What nobody has to fill in, until somebody asks for it, or something in it has to be put right. */
function Further({ isWanted, children }: { isWanted: boolean; children: ReactNode }) {
  const t = useTexts()
  const [isOpen, setOpen] = useState(false)
  // It stays open when that is right: somebody may still be typing there.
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
