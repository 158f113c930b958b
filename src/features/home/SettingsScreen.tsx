import { ChevronRight } from 'lucide-react'
import { useContext } from 'react'
import { useController, useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { useLayout } from '../../ui_kit/look/useLayout'
import { NamedScreen } from '../../ui_kit/navigator/NamedScreen'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { PageTitleBar } from '../../ui_kit/navigator/PageTitleBar'
import { Place } from '../../ui_kit/navigator/Place'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { SettingsController } from './SettingsController'
import styles from './SettingsScreen.module.css'
import { offeredSettings, type SettingRow } from './settings'

/** The last tab of the phone, and a page of its own on the tablet, or wherever a setting is missing. */
export function SettingsScreen() {
  const t = useTexts()
  const layout = useLayout()
  const isOwnPage = useContext(Place).level === 0
  const settings = useController(
    () => new SettingsController(),
    (settings) => settings.accessRequested(),
  )
  const { hasBankAccess } = useControllerState(settings)
  return (
    <main className={styles.page}>
      <PageTitleBar title={t('other_lable')} hasBack={isOwnPage} />
      {offeredSettings(layout, SessionStore.current.user, hasBankAccess).map(({ title, rows }) => (
        <section key={title}>
          <h2>{t(title)}</h2>
          <ul>
            {rows.map((row) => (
              <li key={`${row.route} ${row.args}`}>
                <Row {...row} />
              </li>
            ))}
          </ul>
        </section>
      ))}
    </main>
  )
}

function Row(row: SettingRow) {
  const t = useTexts()
  if (!row.face) return <NamedScreen name={row.route} />
  const { icon: Icon, label } = row.face
  return (
    <button type="button" onClick={() => open(row)}>
      <Icon size={24} aria-hidden />
      {t(label)}
      <ChevronRight size={24} aria-hidden />
    </button>
  )
}

const open = ({ route, args, isDialog }: SettingRow) =>
  isDialog
    ? navigation.showNamed(route, args as never, { leaveBy: 'back' })
    : navigation.open(route, args as never)
