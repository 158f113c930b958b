import { Check } from 'lucide-react'
import type { UserInfo } from '../../../models/UserInfo'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import rowStyles from '../../../ui_kit/rows/ListRow.module.css'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './LeaderRows.module.css'
import { filterLeaders } from './rules'

export function LeaderRows({ leaders, keyword, chosenId, onPick }: LeaderRowsProps) {
  const t = useTexts()
  const found = filterLeaders(leaders, keyword)
  if (found.length === 0) return <EmptyDataView message={t('no_data')} />
  return found.map((leader) => {
    const isChosen = leader.employeeId === chosenId
    return (
      <button
        key={leader.employeeId}
        type="button"
        className={rowStyles.row}
        aria-current={isChosen || undefined}
        onClick={() => onPick(leader)}
      >
        <span className={styles.leader}>
          <span>
            <b>{leader.fullName}</b>
            {leader.positionName} - {leader.organizationName}
          </span>
          {/* The check mark is hidden, not left out, so that rows keep their height. */}
          {chosenId !== undefined && (
            <Check size={20} visibility={isChosen ? 'visible' : 'hidden'} aria-hidden />
          )}
        </span>
      </button>
    )
  })
}

interface LeaderRowsProps {
  leaders: readonly UserInfo[]
  keyword: string
  chosenId?: number | undefined
  onPick(leader: UserInfo): void
}
