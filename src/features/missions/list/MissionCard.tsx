import { formatDateText } from '../../../models/dates'
import type { MissionStatusOption } from '../../../services/missions/MissionCatalog'
import type { MissionListItem } from '../../../services/missions/MissionListItem'
import type { MissionKind } from '../../../services/missions/MissionSearch'
import { StatusChip } from '../../../ui_kit/rows/StatusChip'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { isMissionOverdue, missionStatusColor, missionStatusText, overdueColor, overdueText } from '../status'
import styles from './MissionCard.module.css'

/**
 * A mission in a list. It also names the other unit: the one that assigned the mission, or the one that performs it.
 */
export function MissionCard({ mission, kind, statuses }: MissionCardProps) {
  const t = useTexts()
  const { missionId, missionName, orgAssign, orgPerform, createdDate, dateComplete } = mission
  const isOverdue = isMissionOverdue(mission)
  const days = [createdDate, dateComplete].map((date) => formatDateText('dd/MM/yyyy', date))
  return (
    <span className={styles.card}>
      <span className={styles.title} data-overdue={isOverdue || undefined}>
        <span>{missionId}</span> - {missionName}
      </span>
      <span>
        {t(kind === 'perform' ? 'org_deliver' : 'org_perform')}:{' '}
        <b>{(kind === 'perform' ? orgAssign : orgPerform).pathName}</b>
      </span>
      <span>
        {t('time')}: <b>{days.join(' - ')}</b>
      </span>
      <span className={styles.chips}>
        <StatusChip text={missionStatusText(statuses, mission)} color={missionStatusColor(mission)} />
        {isOverdue && <StatusChip text={overdueText(statuses, mission)} color={overdueColor} isFramed />}
      </span>
    </span>
  )
}

interface MissionCardProps {
  mission: MissionListItem
  kind: MissionKind
  /** The names of the statuses. Undefined until they have loaded. */
  statuses: readonly MissionStatusOption[] | undefined
}
