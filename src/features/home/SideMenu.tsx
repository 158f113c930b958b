import { ChevronRight } from 'lucide-react'
import { type PointerEvent, useEffect, useEffectEvent, useRef } from 'react'
import { UserAvatar } from '../../shared/people/UserAvatar'
import { SessionStore } from '../../state/Session'
import { logoPath } from '../../ui_kit/look/logoPath'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { CountBadge } from './CountBadge'
import type { MainMenuProps } from './MainScreen'
import { keyOf } from './mainPages'
import { followMenuDrag } from './menuDrag'
import styles from './SideMenu.module.css'

/** The narrow menu shows only icons. A tap or a drag opens it over the page. */
export function SideMenu({ pages, shown, parleyUnread, onSelect, isOpen, onToggle }: SideMenuProps) {
  const t = useTexts()
  const menu = useRef<HTMLElement>(null)
  const { user } = SessionStore.current

  const narrow = useEffectEvent((event: MouseEvent) => {
    if (isOpen && !(event.target as Element).closest('nav, button, a, label, input, textarea'))
      onToggle(false)
  })
  useEffect(() => {
    const onClick = (event: MouseEvent) => narrow(event)
    document.addEventListener('click', onClick)
    return () => document.removeEventListener('click', onClick)
  }, [])

  const drag = (event: PointerEvent) => menu.current && followMenuDrag(event, menu.current, isOpen, onToggle)

  return (
    <nav
      ref={menu}
      className={styles.menu}
      data-open={isOpen || undefined}
      aria-label={t('main_menu')}
      onPointerDown={drag}
    >
      <p className={styles.title}>
        <img src={logoPath} width={32} height={32} alt="" />
        <span>TESSEL</span>
      </p>
      <button type="button" className={styles.person} onClick={() => navigation.open('/UserScreen')}>
        <UserAvatar size={32} />
        <span>{user.fullName}</span>
      </button>
      <div className={styles.entries}>
        {pages.map((page) => {
          const { route, label, list, icon: Icon } = page
          const count = route === '/parley' ? parleyUnread : 0
          return (
            <button
              key={keyOf(page)}
              type="button"
              aria-current={page === shown ? 'page' : undefined}
              aria-description={count > 0 ? t('unread') : undefined}
              onClick={() => onSelect(page)}
            >
              <span className={styles.icon}>
                <Icon size={24} aria-hidden />
                <CountBadge count={count} />
              </span>
              <span>{list?.name ?? t(label)}</span>
            </button>
          )
        })}
      </div>
      <button
        type="button"
        className={styles.toggle}
        aria-expanded={isOpen}
        aria-label={isOpen ? t('button_close') : t('open_menu')}
        onClick={() => onToggle(!isOpen)}
      >
        <ChevronRight size={32} aria-hidden />
        <span>{t('button_close')}</span>
      </button>
    </nav>
  )
}

interface SideMenuProps extends MainMenuProps {
  isOpen: boolean
  onToggle(isOpen: boolean): void
}
