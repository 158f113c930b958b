import { SquarePen, Trash2 } from 'lucide-react'
import type { VacationWorkEntry } from '../../../services/schedules/VacationWork'
import { SessionStore } from '../../../state/Session'
import { IconButton } from '../../../ui_kit/buttons/IconButton'
import { StatusChip } from '../../../ui_kit/rows/StatusChip'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { deleteEntryWithReason } from './DeleteEntryDialog'
import styles from './EntryParts.module.css'
import { canBeChanged, canKeepCalendar, shownTimes } from './rules'
import type { VacationWeekController } from './VacationWeekController'
import { openWorkVacationForm } from './WorkVacationForm'

/** Marks new and changed entries for people who approve the week. */
export function EntryBadge({ entry: { isUpdate, isCreate } }: { entry: VacationWorkEntry }) {
  const t = useTexts()
  if (!SessionStore.current.canViewVacationWork || !(isUpdate || isCreate)) return null
  return isUpdate ? (
    <StatusChip text={t('edited')} color="var(--waiting)" />
  ) : (
    <StatusChip text={t('new')} color="var(--brand)" />
  )
}

/** The line can break between the two times, but not within one. */
export function EntryTimes({ start, end }: { start: Date; end: Date }) {
  const [from, to] = shownTimes(start, end)
  return (
    <>
      <span className={styles.time}>{from} -</span> <span className={styles.time}>{to}</span>
    </>
  )
}

export function EntryActions({ entry, calendar }: EntryActionsProps) {
  const t = useTexts()
  if (!canKeepCalendar() || !canBeChanged(entry)) return null
  return (
    <div className={styles.actions}>
      <IconButton icon={SquarePen} label={t('edit')} onClick={() => openWorkVacationForm(calendar, entry)} />
      <IconButton icon={Trash2} label={t('delete')} onClick={() => deleteEntryWithReason(calendar, entry)} />
    </div>
  )
}

interface EntryActionsProps {
  entry: VacationWorkEntry
  calendar: VacationWeekController
}
