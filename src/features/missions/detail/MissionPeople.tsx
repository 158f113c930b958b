import { useState } from 'react'
import type { UserInfo } from '../../../models/UserInfo'
import type { Mission } from '../../../services/missions/MissionDetail'
import { ContactActionButtons } from '../../../shared/contact/ContactActionButtons'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { SheetOrDialog } from '../../../ui_kit/sheets/SheetOrDialog'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './MissionPeople.module.css'

/** Somebody who takes part in a mission, with buttons to call them or write to them about it. */
export function MissionPerson({ person, about = '' }: { person: UserInfo | null; about?: string }) {
  const t = useTexts()
  if (!person) return 'N/A'
  return (
    <span className={styles.person}>
      <PersonName person={person} />
      <ContactActionButtons
        person={person.fullName}
        phone={person.mobilePhone}
        email={person.email}
        subject={`${t('about_task')} ${about}`}
      />
    </span>
  )
}

export const PersonName = ({ person }: { person: UserInfo | null }) => (
  <span className={styles.name}>
    {person?.fullName || 'N/A'} {person?.username && <small>({person.username})</small>}
  </span>
)

/**
 * The first four performers. If there are five, a button shows the fifth here. If there are more, the button opens a
 * sheet or dialog with all of them.
 */
export function Performers({ mission }: { mission: Mission }) {
  const t = useTexts()
  const [showsAll, setShowsAll] = useState(false)
  const { performs } = mission
  const toggle = () => (performs.length > 5 ? showPerformers(mission) : setShowsAll(!showsAll))
  if (performs.length === 0) return 'N/A'
  return (
    <>
      <People people={showsAll ? performs : performs.slice(0, 4)} about={nameOf(mission)} />
      {performs.length > 4 && (
        <button type="button" className={styles.link} onClick={toggle}>
          {showsAll ? t('collapse') : `${t('view_all')} (${performs.length})`}
        </button>
      )}
    </>
  )
}

const showPerformers = (mission: Mission) =>
  navigation.show(() => (
    <SheetOrDialog
      title={`${translate('user_perform')} (${mission.performs.length})`}
      height="fit-content"
      tabletWidth="45%"
    >
      <div className={styles.all}>
        <People people={mission.performs} about={nameOf(mission)} />
      </div>
    </SheetOrDialog>
  ))

const People = ({ people, about }: { people: readonly UserInfo[]; about: string }) => (
  <ul className={styles.people}>
    {people.map((person) => (
      <li key={person.employeeId}>
        <MissionPerson person={person} about={about} />
      </li>
    ))}
  </ul>
)

/** Names a mission in the subject of a mail. */
export const nameOf = ({ missionId, missionName }: Mission) =>
  [missionId, missionName].filter(Boolean).join(' - ')
