import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { EntryActions, EntryBadge, EntryTimes } from './EntryParts'
import { daysText, inOneLine, type VacationWorkGroup } from './rules'
import type { VacationWeekController } from './VacationWeekController'
import styles from './WeekEntryList.module.css'

/** The column titles, which stay in sight while the entries scroll. */
export function WeekEntryListHead() {
  const t = useTexts()
  return (
    <div className={styles.head}>
      <span>{t('leader_group')}</span>
      <span>{t('content')}</span>
    </div>
  )
}

/** The entries on phones: the name of each leader, with the plans beside it. */
export function WeekEntryList({ groups, calendar }: WeekEntriesProps) {
  const t = useTexts()
  return (
    <ul className={styles.groups}>
      {groups.map(({ user, entries }) => (
        <li key={user.employeeId} className={styles.group}>
          <p>{inOneLine(user.fullName, user.positionName, user.organizationName)}</p>
          <ul>
            {entries.map((entry, index) => {
              const { startDate, endDate, location, content, creator } = entry
              return (
                <li key={entry.calendarVacationWorkId ?? index} className={styles.entry}>
                  <div>
                    {startDate && endDate && (
                      <p>
                        {t('meeting_date')}: <EntryTimes start={startDate} end={endDate} />{' '}
                        <span className={styles.quiet}>({daysText(startDate, endDate)})</span>
                      </p>
                    )}
                    <p>
                      {t('location')}: {location}
                    </p>
                    <p>
                      {t('content')}: {content}
                    </p>
                    {creator && (
                      <p>
                        {t('person_create')}: {creator.fullName}{' '}
                        <span className={styles.quiet}>({creator.username})</span>
                      </p>
                    )}
                    <EntryBadge entry={entry} />
                  </div>
                  <EntryActions entry={entry} calendar={calendar} />
                </li>
              )
            })}
          </ul>
        </li>
      ))}
    </ul>
  )
}

export interface WeekEntriesProps {
  groups: readonly VacationWorkGroup[]
  calendar: VacationWeekController
}
