import { useContext, useEffect, useRef, useState } from 'react'
import { homeDashboard } from '../../shared/home/HomeDashboardController'
import { askForHomeFigures, useHomeFigure } from '../../shared/home/homeFigures'
import { SignListsChangedEvent } from '../../shared/signlists/SignListsChangedEvent'
import { eventBus } from '../../state/EventBus'
import { useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { WaitingCard } from '../../ui_kit/cards/WaitingCard'
import { PullToRefresh } from '../../ui_kit/lists/PullToRefresh'
import { useLayout } from '../../ui_kit/look/useLayout'
import { NamedScreen } from '../../ui_kit/navigator/NamedScreen'
import { InSight } from '../../ui_kit/navigator/Place'
import { useBackStep } from '../../ui_kit/navigator/useBackStep'
import { usePageShown } from '../../ui_kit/navigator/usePageShown'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showStatusToast, toasts } from '../../ui_kit/toasts/toasts'
import { type HomeCard, homeCards, shownCards } from './cards/homeCards'
import { HomeHeader } from './HomeHeader'
import styles from './HomeScreen.module.css'

export function HomeScreen() {
  const layout = useLayout()
  const [dashboard] = useState(homeDashboard)
  const { reportDay, hasReport, openReport } = useControllerState(dashboard)
  // The id of the message that a refresh has failed. The message closes when the figures have loaded after all.
  const failure = useRef(0)
  const askAgain = async () => {
    if (await askForHomeFigures()) toasts.close(failure.current)
  }
  useHomeFigure((isPulled) => (isPulled ? dashboard.homePulled() : dashboard.reportDayChosen(reportDay)))
  usePageShown(askAgain)
  const isInSight = useContext(InSight)
  useEffect(() => {
    if (!isInSight) return
    // Reload the figures after a signature. Some texts are signed in the background, or in a dialog over this page.
    const leave = eventBus.on(SignListsChangedEvent, askAgain)
    // With `capture`, this runs before the cards retry by themselves, so that nothing is loaded twice.
    const options = { capture: true }
    window.addEventListener('online', askAgain, options)
    return () => {
      leave()
      window.removeEventListener('online', askAgain, options)
    }
  }, [isInSight, askAgain])

  const isReportOpen = openReport !== null
  const closeReport = () => dashboard.reportToggled(null)
  useBackStep(isReportOpen, closeReport)

  const refresh = async () => {
    const hasCome = await askForHomeFigures({ isPulled: true })
    if (hasCome) toasts.close(failure.current)
    else failure.current = showStatusToast('error', translate('error_data'))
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
                    {Card && <Card />}
                    {route && <NamedScreen name={route} placeholder={<WaitingCard />} />}
                  </div>
                )
              })}
            </div>
          </PullToRefresh>
        </div>
      </main>
      {/* Covers the cards, which keep their scroll position. */}
      {isReportOpen && (
        <div className={styles.report}>
          <NamedScreen name="/report-document" args={openReport} close={closeReport} />
        </div>
      )}
    </>
  )
}
