import { Network } from 'lucide-react'
import { formatDate } from '../../models/dates'
import { dateRangeFault } from '../../services/documents/DocumentFilterValues'
import type { DocumentListController } from '../../shared/documents/DocumentListController'
import { StaffSearchField } from '../../shared/people/StaffSearchField'
import { OrganizationSearchField } from '../../shared/units/OrganizationSearchField'
import { chooseUnits } from '../../shared/units/OrganizationSearchSheet'
import { useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import { CalendarDateField } from '../../ui_kit/dates/CalendarDateField'
import { pickDate } from '../../ui_kit/dates/pickDate'
import { SearchableSelectField } from '../../ui_kit/dropdowns/SearchableSelectField'
import { LabeledField } from '../../ui_kit/fields/LabeledField'
import { useLayout } from '../../ui_kit/look/useLayout'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './AdvancedDocumentFilterForm.module.css'
import type { AdvancedFilterController } from './AdvancedFilterController'
import { ChoiceField } from './ChoiceField'
import { type ChoiceRow, type FilterRow, filterRowsOf, optionsOf } from './filterRows'

/** The days and, below them, what the tab offers to filter by. */
export function AdvancedDocumentFilterForm({ list, filter }: AdvancedDocumentFilterFormProps) {
  const t = useTexts()
  const layout = useLayout()
  const { documentTypeId } = useControllerState(list)
  return (
    <div className={styles.form}>
      <DateRange filter={filter} />
      {filterRowsOf(documentTypeId, layout).map((row) => (
        <LabeledField key={row.field} label={t(row.label)}>
          <RowField row={row} list={list} filter={filter} />
        </LabeledField>
      ))}
    </div>
  )
}

interface AdvancedDocumentFilterFormProps {
  list: DocumentListController
  filter: AdvancedFilterController
}

function DateRange({ filter }: { filter: AdvancedFilterController }) {
  const t = useTexts()
  const { fromDate, toDate } = useControllerState(filter)
  const fault = dateRangeFault({ fromDate, toDate })
  const changeStart = async () => {
    const day = await pickDate({ startDate: fromDate, latestDate: toDate })
    if (day) filter.valuesChanged({ fromDate: day })
  }
  const changeEnd = async () => {
    const day = await pickDate({ startDate: toDate, earliestDate: fromDate })
    if (day) filter.valuesChanged({ toDate: day })
  }
  const fields = [
    { label: t('from_date'), day: fromDate, change: changeStart },
    { label: t('to_date'), day: toDate, change: changeEnd },
  ]
  return (
    <div className={styles.days}>
      {fields.map(({ label, day, change }) => (
        <div key={label}>
          <span aria-hidden>{label}:</span>
          <CalendarDateField
            label={label}
            value={formatDate('dd/MM/yyyy', day)}
            hasError={fault !== null}
            onTap={change}
          />
        </div>
      ))}
      <p role="alert">{fault && t(fault)}</p>
    </div>
  )
}

function RowField({ row, list, filter }: { row: FilterRow } & AdvancedDocumentFilterFormProps) {
  const t = useTexts()
  const values = useControllerState(filter)
  if (row.kind === 'person') {
    return (
      <StaffSearchField
        hint={t('hint_search_sender_document')}
        value={values[row.field]?.fullName ?? ''}
        onSelect={(person) => filter.valuesChanged({ [row.field]: person })}
        onClear={() => filter.valuesChanged({ [row.field]: null })}
      />
    )
  }
  if (row.kind === 'unit') return <ReleasingUnitField filter={filter} />
  return <OptionField row={row} list={list} filter={filter} />
}

function OptionField({ row, list, filter }: { row: ChoiceRow } & AdvancedDocumentFilterFormProps) {
  const t = useTexts()
  const { statusFilter, filterCatalog } = useControllerState(list)
  const { [row.field]: value } = useControllerState(filter)
  const options = optionsOf(row, { statusFilter, catalog: filterCatalog, user: SessionStore.current.user })
  const change = (id: number) => filter.valuesChanged({ [row.field]: id < 0 ? null : id })
  const all = options.find(({ id }) => id < 0)?.id ?? -1
  const field = { options, selectedId: value ?? all, onChange: change }
  return row.kind === 'choice' ? (
    <ChoiceField {...field} />
  ) : (
    <SearchableSelectField {...field} hint={t('choose')} />
  )
}

function ReleasingUnitField({ filter }: { filter: AdvancedFilterController }) {
  const t = useTexts()
  const { releasingUnit } = useControllerState(filter)
  const choose = async () => {
    const chosen = releasingUnit ? [releasingUnit] : []
    const [unit] = (await chooseUnits({ chosen, isMultiple: false })) ?? []
    if (unit) filter.valuesChanged({ releasingUnit: unit })
  }
  return (
    <div className={styles.unit}>
      <OrganizationSearchField
        value={releasingUnit?.name ?? ''}
        onSelect={(unit) => filter.valuesChanged({ releasingUnit: unit })}
        onClear={() => filter.valuesChanged({ releasingUnit: null })}
      />
      <IconButton icon={Network} label={t('search_by_organization')} onClick={choose} />
    </div>
  )
}
