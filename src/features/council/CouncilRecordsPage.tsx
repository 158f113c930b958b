import { formatDateText } from '../../models/dates'
import { equal } from '../../models/equality'
import type { CouncilRecord } from '../../services/council/CouncilRecord'
import { ListWithSearch } from '../../shared/filters/ListWithSearch'
import type { FormRow } from '../../shared/forms/FormRow'
import { useController, useControllerState } from '../../state/hooks'
import { PagedListView } from '../../ui_kit/lists/PagedListView'
import { NamedScreen } from '../../ui_kit/navigator/NamedScreen'
import { ChosenRow } from '../../ui_kit/panes/ChosenRow'
import rowStyles from '../../ui_kit/rows/ListRow.module.css'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { type CouncilDays, CouncilRecordListController, usualDays } from './CouncilRecordListController'
import styles from './CouncilRecordsPage.module.css'

/** The records of the council meetings in which the person takes part. The chosen one is open beside the list. */
export function CouncilRecordsPage() {
  const t = useTexts()
  const list = useController(
    () => new CouncilRecordListController(),
    (list) => list.opened(),
  )
  const { keyword, filter } = useControllerState(list.search)
  const { totals, key, selected } = useControllerState(list.records)
  const total = totals.get(key)
  return (
    <ListWithSearch
      title={`${t('meeting_record')}${total === undefined ? '' : ` (${total})`}`}
      hint={t('hint_search_meeting_record')}
      search={list.search}
      filter={() => ({ rows: filterRows, cleared: usualDays(), confirmLabel: 'confirm' })}
      isFiltered={keyword !== '' || !equal(filter, usualDays())}
      detail={<ChosenRecord list={list} />}
    >
      <PagedListView list={list.records} search={{ requested: () => list.pulled() }}>
        {(record) => (
          <button
            type="button"
            className={rowStyles.row}
            aria-current={record === selected || undefined}
            onClick={() => list.records.select(record)}
          >
            <RecordCard record={record} />
          </button>
        )}
      </PagedListView>
    </ListWithSearch>
  )
}

const filterRows: readonly FormRow<CouncilDays>[] = [
  { label: 'meeting_date', kind: 'days', from: 'fromDate', to: 'toDate' },
]

function RecordCard({ record }: { record: CouncilRecord }) {
  const t = useTexts()
  const { code, name, fname, uname, meetingDate, committee } = record
  return (
    <span className={styles.card}>
      <span className={styles.title}>
        <span>{code}</span> {name}
      </span>
      <span>
        {t('preside')}:{' '}
        <span className={styles.person}>
          {fname} ({uname})
        </span>
      </span>
      <span>
        {t('meeting_date')}: {formatDateText('dd/MM/yyyy', meetingDate)}
      </span>
      <b>{committee}</b>
    </span>
  )
}

function ChosenRecord({ list }: { list: CouncilRecordListController }) {
  return (
    <ChosenRow list={list.records}>
      {({ id }) => <NamedScreen key={id} name="/councilRecord" args={{ id }} />}
    </ChosenRow>
  )
}
