import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react'
import { homeDashboard } from '../../shared/home/HomeDashboardController'
import { signHome } from '../../shared/signlists/SignHomeController'
import { SetupDefaultDialog } from '../../signin/biometrics/SetupDefaultDialog'
import { hasPendingNotification, openPendingNotification } from '../../signin/push/pendingNotification'
import { useController, useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { LogoLoadingIndicator } from '../../ui_kit/busy/LogoLoadingIndicator'
import { DrawnNext } from '../../ui_kit/look/DrawnNext'
import { useLayout } from '../../ui_kit/look/useLayout'
import { HostedPage } from '../../ui_kit/navigator/HostedPage'
import { NamedScreen } from '../../ui_kit/navigator/NamedScreen'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import type { RouteName } from '../../ui_kit/navigator/routes'
import { useBackStep } from '../../ui_kit/navigator/useBackStep'
import { HomeNavigationController } from './HomeNavigationController'
import styles from './MainScreen.module.css'
import { findPage, firstPage, home, keyOf, type MainPage, mainPages } from './mainPages'
import { SideMenu } from './SideMenu'
import { TabBar } from './TabBar'

/** The main pages. Phones have tabs below them, tablets have the side menu beside them. */
export function MainScreen() {
  const layout = useLayout()
  const { user } = SessionStore.current
  const pages = mainPages(layout, user)
  const main = useController(
    () => {
      // If people tapped a push message before they signed in, its page opens over the home page.
      const isPushWaiting = layout === 'phone' && hasPendingNotification()
      return new HomeNavigationController(isPushWaiting ? home : firstPage(pages, user))
    },
    async () => {
      // Load the code of the main pages, then that of all other screens, because an update may remove their files.
      void navigation.loadAhead(pages.map(({ route }) => route)).then(() => navigation.loadAhead())
      await SetupDefaultDialog.showOncePerUser()
      await openPendingNotification()
    },
  )
  const { selected: shown, opened, isMenuOpen, parleyUnread } = useControllerState(main)
  const stack = useRef<HTMLDivElement>(null)
  // The page stays when the layout changes, even if the other menu has no entry for it. Phones have one entry for all
  // lists of texts, tablets have one for each list.
  const { tabId } = signHome().state
  const listKind = shown.list?.kind ?? tabId
  const entry =
    pages.find(({ route, list }) => route === shown.route && (!list || list.kind === listKind)) ?? shown
  // On phones, people can change to another list on the same page. On tablets each list has its own page, so open that
  // page.
  const follow = useEffectEvent(() => {
    const page = shown.list && listKind !== tabId && findPage(pages, shown.route, { listKind: tabId })
    if (page) main.pageSelected(page)
  })
  useLayoutEffect(() => follow(), [layout])

  // If a tile of the home page has opened this page, the tile is hidden now and loses the focus. The menu entry takes
  // the focus, so that screen readers tell where people are.
  const screen = useRef<HTMLDivElement>(null)
  const shownKey = keyOf(shown)
  const lastKey = useRef(shownKey)
  useLayoutEffect(() => {
    if (lastKey.current === shownKey) return
    lastKey.current = shownKey
    screen.current?.querySelector<HTMLElement>('nav [aria-current]')?.focus({ preventScroll: true })
  }, [shownKey])

  const host = useEffectEvent((route: RouteName, args: unknown) => {
    const page = findPage(pages, route, args)
    if (!page) return null
    const given = page.route === route ? args : undefined
    return {
      show: () => main.pageSelected(page, given),
      renewed: given === undefined ? undefined : keyOf(page),
    }
  })
  useEffect(() => navigation.hostPages((route, args) => host(route, args)), [])

  useBackStep(shown !== home, () => main.pageSelected(home))

  const select = (page: MainPage) => {
    if (page !== entry) return main.pageSelected(page)
    const dashboard = homeDashboard()
    // If a report covers the home page, the first tap only closes the report.
    if (page === home && dashboard.state.openReport) dashboard.reportToggled(null)
    else scrollToTop(stack.current?.querySelector('[data-shown]'))
  }
  const menu = { pages, shown: entry, parleyUnread, onSelect: select }

  return (
    <div ref={screen} className={styles.screen} data-page={shown.route}>
      {layout === 'tablet' && (
        <SideMenu {...menu} isOpen={isMenuOpen} onToggle={(isOpen) => main.menuToggled(isOpen)} />
      )}
      <div ref={stack} className={styles.pages}>
        {[...opened].map(([key, { route, args, opening }]) => {
          const isShown = key === shownKey
          return (
            <div key={`${key} ${opening}`} className={styles.page} data-shown={isShown || undefined}>
              <HostedPage name={key} isShown={isShown}>
                <DrawnNext>
                  <NamedScreen name={route} args={args as never} placeholder={<PageOnItsWay />} />
                </DrawnNext>
              </HostedPage>
            </div>
          )
        })}
      </div>
      {layout === 'phone' && <TabBar {...menu} />}
    </div>
  )
}

export interface MainMenuProps {
  pages: readonly MainPage[]
  shown: MainPage
  parleyUnread: number
  onSelect(page: MainPage): void
}

const PageOnItsWay = () => (
  <div className={styles.waiting}>
    <LogoLoadingIndicator />
  </div>
)

/** Called when people tap the tab of the present page again. */
function scrollToTop(page: Element | null | undefined) {
  for (const element of page?.querySelectorAll('*') ?? []) {
    if (element.scrollTop > 0) element.scrollTo({ top: 0, behavior: 'smooth' })
  }
}
