import { useContext, useEffect, useState } from 'react'
import { HomeDashboardController } from '../../shared/home/HomeDashboardController'
import { SignListsChangedEvent } from '../../shared/signlists/SignListsChangedEvent'
import { eventBus } from '../../state/EventBus'
import { useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { WaitingCard } from '../../ui_kit/cards/WaitingCard'
import { PullToRefresh } from '../../ui_kit/lists/PullToRefresh'
import { useFailedLoad } from '../../ui_kit/lists/useFailedLoad'
import { useLayout } from '../../ui_kit/look/useLayout'
import { NamedScreen } from '../../ui_kit/navigator/NamedScreen'
import { PageTitleBar } from '../../ui_kit/navigator/PageTitleBar'
import { Place } from '../../ui_kit/navigator/Place'
import { useBackStep } from '../../ui_kit/navigator/useBackStep'
import { usePageShown } from '../../ui_kit/navigator/usePageShown'
import { translate, useTexts } from '../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../ui_kit/toasts/toasts'
import { type HomeCard, homeCards, shownCards } from './cards/homeCards'
import { HomeHeader } from './HomeHeader'
import styles from './HomeScreen.module.css'

/** The day at a glance. */
export function HomeScreen() {
  const t = useTexts()
  const layout = useLayout()
  const [dashboard] = useState(() => HomeDashboardController.ofSession())
  const { reportDay, openReport } = useControllerState(dashboard)
  const { value: report } = useControllerState(dashboard.report)
  useEffect(() => void dashboard.homeOpened(), [dashboard])
  usePageShown(() => dashboard.homeShownAgain())
  useFailedLoad(dashboard, false)
  // A message leads to a text that is signed over this page, and some are signed in the background.
  const { isShown } = useContext(Place)
  useEffect(
    () => (isShown ? eventBus.on(SignListsChangedEvent, () => dashboard.homeShownAgain()) : undefined),
    [isShown, dashboard],
  )

  const isReportOpen = openReport !== null && layout === 'tablet'
  const closeReport = () => dashboard.reportToggled(null)
  useBackStep(isReportOpen, closeReport)

  const hasReport = reportDay !== null || !!report?.reportDate
  const refresh = async () => {
    const hasCome = await dashboard.refreshRequested()
    if (!hasCome) showStatusToast('error', translate('error_data'))
    return hasCome
  }
  return (
    <>
      <main className={styles.page} inert={isReportOpen}>
        {layout === 'phone' && <HomeHeader />}
        <div className={styles.cards}>
          <PullToRefresh onRefresh={refresh}>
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
      {/* Over the cards, which stand where they were left. */}
      {isReportOpen && (
        <div className={styles.report}>
          <PageTitleBar title={t('documentary')} />
          <NamedScreen name="/report-document" args={openReport} close={closeReport} />
        </div>
      )}
    </>
  )
}
