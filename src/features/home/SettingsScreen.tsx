import { ChevronRight, ToggleLeft } from 'lucide-react'
import { useContext, useEffect, useState } from 'react'
import { leaderScheduleAccess } from '../../services/meetings/leaderScheduleAccess'
import { useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { SwitchRow } from '../../ui_kit/fields/SwitchRow'
import { useFailedLoad } from '../../ui_kit/lists/useFailedLoad'
import { useLayout } from '../../ui_kit/look/useLayout'
import { NamedScreen } from '../../ui_kit/navigator/NamedScreen'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { PageTitleBar } from '../../ui_kit/navigator/PageTitleBar'
import { Place } from '../../ui_kit/navigator/Place'
import { usePageShown } from '../../ui_kit/navigator/usePageShown'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './SettingsScreen.module.css'
import { offeredSettings, type SettingRow } from './settings'

/** The settings: the last tab on phones, otherwise a page of its own. */
export function SettingsScreen() {
  const t = useTexts()
  const layout = useLayout()
  const isOwnPage = useContext(Place).level === 0
  const [access] = useState(leaderScheduleAccess)
  const { value: hasBankAccess } = useControllerState(access)
  const [isAccessLate] = useState(hasBankAccess !== true)
  useEffect(() => void access.show(), [access])
  usePageShown(() => access.show())
  useFailedLoad(access, false)
  return (
    <main className={styles.page}>
      <PageTitleBar title={t('other_lable')} hasBack={isOwnPage} />
      {offeredSettings(layout, SessionStore.current.user, hasBankAccess === true).map(({ title, rows }) => (
        <section key={title}>
          <h2>{t(title)}</h2>
          <ul>
            {(isAccessLate ? rows.toSorted(lateLast) : rows).map((row) => (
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

/** Puts rows that may appear later at the end, so that the others don't move. */
const lateLast = (one: SettingRow, other: SettingRow) =>
  Number(one.needsBankAccess ?? false) - Number(other.needsBankAccess ?? false)

function Row(row: SettingRow) {
  const t = useTexts()
  if (!row.face) {
    const room = row.switchLabel && (
      <SwitchRow icon={ToggleLeft} label={t(row.switchLabel)} isOn={null} onSwitch={() => {}} />
    )
    return <NamedScreen name={row.route} placeholder={room} />
  }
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
