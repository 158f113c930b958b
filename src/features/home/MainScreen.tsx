import { useEffect, useEffectEvent, useRef } from 'react'
import { SetupDefaultDialog } from '../../signin/biometrics/SetupDefaultDialog'
import { hasPendingNotification, openPendingNotification } from '../../signin/push/pendingNotification'
import { useController, useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { LogoLoadingIndicator } from '../../ui_kit/busy/LogoLoadingIndicator'
import { useLayout } from '../../ui_kit/look/useLayout'
import { NamedScreen } from '../../ui_kit/navigator/NamedScreen'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import type { RouteName } from '../../ui_kit/navigator/routes'
import { HomeNavigationController, withPage } from './HomeNavigationController'
import styles from './MainScreen.module.css'
import { findPage, firstPage, home, keyOf, type MainPage, mainPages } from './mainPages'
import { SideMenu } from './SideMenu'
import { TabBar } from './TabBar'

/** The main pages, on the phone with tabs below them, on the tablet with the side menu beside them. */
export function MainScreen() {
  const layout = useLayout()
  const { user } = SessionStore.current
  const pages = mainPages(layout, user)
  const main = useController(
    () => {
      // What was tapped before the sign-in opens over the home page.
      const isPushWaiting = layout === 'phone' && hasPendingNotification()
      return new HomeNavigationController(isPushWaiting ? home : firstPage(pages, user))
    },
    async () => {
      await SetupDefaultDialog.showOncePerUser()
      await openPendingNotification()
    },
  )
  const { selected, opened, isMenuOpen, parleyUnread } = useControllerState(main)
  const stack = useRef<HTMLDivElement>(null)
  // The other layout may not have the page that was selected.
  const shown =
    pages.find((page) => keyOf(page) === keyOf(selected)) ?? findPage(pages, selected.route) ?? home

  const host = useEffectEvent((route: RouteName, args: unknown) => {
    const page = findPage(pages, route, args)
    if (page) main.pageSelected(page, page.route === route ? args : undefined)
    return page !== undefined
  })
  useEffect(() => navigation.hostPages((route, args) => host(route, args)), [])

  const select = (page: MainPage) => {
    if (page === shown) scrollToTop(stack.current?.querySelector('[data-shown]'))
    else main.pageSelected(page)
  }
  const menu = { pages, shown, parleyUnread, onSelect: select }

  return (
    <div className={styles.screen} data-page={shown.route}>
      {layout === 'tablet' && (
        <SideMenu {...menu} isOpen={isMenuOpen} onToggle={(isOpen) => main.menuToggled(isOpen)} />
      )}
      <div ref={stack} className={styles.pages}>
        {[...withPage(opened, shown)].map(([key, { route, args, opening }]) => {
          const isShown = key === keyOf(shown)
          return (
            <div
              key={`${key} ${opening}`}
              className={styles.page}
              data-shown={isShown || undefined}
              inert={!isShown}
            >
              <NamedScreen name={route} args={args} placeholder={<PageOnItsWay />} />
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

/** A second tap on the tab that shows. */
function scrollToTop(page: Element | null | undefined) {
  for (const element of page?.querySelectorAll('*') ?? []) {
    if (element.scrollTop > 0) element.scrollTo({ top: 0, behavior: 'smooth' })
  }
}
