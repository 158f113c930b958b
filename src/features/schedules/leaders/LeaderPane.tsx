import type { UserInfo } from '../../../models/UserInfo'
import { useController } from '../../../state/hooks'
import { usePageShown } from '../../../ui_kit/navigator/usePageShown'
import styles from './LeaderPane.module.css'
import { LeaderWeek } from './LeaderWeek'
import { LeaderWeekController } from './LeaderWeekController'

/** The tablet's pane with a leader's week. */
export function LeaderPane({ leader }: { leader: UserInfo }) {
  const week = useController(
    () => new LeaderWeekController(leader),
    (week) => week.weekRequested(),
  )
  usePageShown(() => week.weekRequested())
  return (
    <div className={styles.pane}>
      <h2>{leader.fullName}</h2>
      <LeaderWeek week={week} />
    </div>
  )
}
