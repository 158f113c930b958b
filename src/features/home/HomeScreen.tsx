import { useEffect, useState } from 'react'
import { HomeDashboardController } from '../../shared/home/HomeDashboardController'
import { useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { WaitingCard } from '../../ui_kit/cards/WaitingCard'
import { PullToRefresh } from '../../ui_kit/lists/PullToRefresh'
import { useLayout } from '../../ui_kit/look/useLayout'
import { NamedScreen } from '../../ui_kit/navigator/NamedScreen'
import { type HomeCard, homeCards, shownCards } from './cards/homeCards'
import { HomeHeader } from './HomeHeader'
import styles from './HomeScreen.module.css'

/** The day at a glance. */
export function HomeScreen() {
  const layout = useLayout()
  const [dashboard] = useState(() => HomeDashboardController.ofSession())
  const { reportEntry, isStartReportDate, openReport } = useControllerState(dashboard)
  useEffect(() => void dashboard.homeOpened(), [dashboard])

  if (openReport && layout === 'tablet') {
    return (
      <NamedScreen name="/report-document" args={openReport} close={() => dashboard.reportToggled(null)} />
    )
  }
  const hasReport = reportEntry.reportDate !== '' || !isStartReportDate
  return (
    <main className={styles.page}>
      {layout === 'phone' && <HomeHeader />}
      <div className={styles.cards}>
        <PullToRefresh onRefresh={() => dashboard.refreshRequested()}>
          {layout === 'tablet' && <HomeHeader />}
          <div className={styles.rows}>
            {shownCards(layout, SessionStore.current, hasReport).map((key) => {
              const { Card, route, thirds }: HomeCard = homeCards[key]
              return (
                <div key={key} className={styles.card} data-thirds={thirds}>
                  {Card && <Card dashboard={dashboard} />}
                  {route && <NamedScreen name={route} placeholder={<WaitingCard />} />}
                </div>
              )
            })}
          </div>
        </PullToRefresh>
      </div>
    </main>
  )
}
