import { type Column, ColumnHeads, ColumnRow, numberColumn } from '../../../ui_kit/rows/ColumnRows'
import { EntryActions, EntryBadge, EntryTimes } from './EntryParts'
import { canKeepCalendar, daysText, inOneLine, type VacationWorkGroup } from './rules'
import type { VacationWeekController } from './VacationWeekController'
import type { WeekEntriesProps } from './WeekEntryList'
import styles from './WeekEntryTable.module.css'

export const WeekEntryTableHead = () => (
  <div className={styles.head}>
    <ColumnHeads columns={columnsFor(canKeepCalendar())} />
  </div>
)

/** The entries on tablets, with a row for each. Only the first row of a leader shows the number and the name. */
export const WeekEntryTable = ({ groups, calendar }: WeekEntriesProps) =>
  groups.map((group, index) => (
    <div key={group.user.employeeId} className={styles.group}>
      {group.entries.map((entry, place) => (
        <ColumnRow
          key={entry.calendarVacationWorkId ?? place}
          columns={columnsFor(canKeepCalendar())}
          row={{ group, entry, isFirst: place === 0, calendar }}
          index={index}
        />
      ))}
    </div>
  ))

const columnsFor = (canKeep: boolean): readonly Column<Row>[] => [
  { ...numberColumn, parts: 2, draw: ({ isFirst }, index) => isFirst && index + 1 },
  { label: 'leader_group', parts: 5, draw: ({ group, isFirst }) => isFirst && group.user.fullName },
  {
    label: 'job_title',
    parts: 5,
    draw: ({ group: { user }, isFirst }) => isFirst && inOneLine(user.positionName, user.organizationName),
  },
  { label: 'location', parts: 7, draw: ({ entry }) => entry.location },
  {
    label: 'time_estimate',
    parts: 6,
    draw: ({ entry: { startDate, endDate } }) =>
      startDate && endDate && <EntryTimes start={startDate} end={endDate} />,
  },
  {
    label: 'days',
    parts: 3,
    draw: ({ entry: { startDate, endDate } }) => startDate && endDate && daysText(startDate, endDate),
  },
  {
    label: 'content',
    parts: canKeep ? 7 : 15,
    draw: ({ entry }) => (
      <div className={styles.content}>
        {entry.content}
        <EntryBadge entry={entry} />
      </div>
    ),
  },
  ...(canKeep ? [creatorColumn] : []),
]

const creatorColumn: Column<Row> = {
  label: 'person_create',
  parts: 8,
  draw: ({ entry, calendar }) => (
    <div className={styles.creator}>
      <span>
        {entry.creator?.fullName} {entry.creator && <small>({entry.creator.username})</small>}
      </span>
      <EntryActions entry={entry} calendar={calendar} />
    </div>
  ),
}

interface Row {
  readonly group: VacationWorkGroup
  readonly entry: VacationWorkGroup['entries'][number]
  /** Whether this is the first entry of its leader. */
  readonly isFirst: boolean
  readonly calendar: VacationWeekController
}
