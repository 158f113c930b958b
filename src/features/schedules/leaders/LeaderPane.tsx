import { useEffect } from 'react'
import type { UserInfo } from '../../../models/UserInfo'
import { useController } from '../../../state/hooks'
import styles from './LeaderPane.module.css'
import { LeaderWeek } from './LeaderWeek'
import { LeaderWeekController } from './LeaderWeekController'

/**
 * A leader's week, beside the list on tablets. Each time people choose a leader, even the same one again, the pane
 * shows the present week. The old meetings stay until the new ones have loaded.
 */
export function LeaderPane({ leader, choices }: { leader: UserInfo; choices: number }) {
  const week = useController(() => new LeaderWeekController(leader))
  useEffect(() => void week.presentWeekRequested(), [week, choices])
  return (
    <div className={styles.pane}>
      <h2>{leader.fullName}</h2>
      <LeaderWeek key={choices} week={week} />
    </div>
  )
}
