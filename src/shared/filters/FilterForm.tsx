import { Network } from 'lucide-react'
import type { SysOrganization } from '../../models/UserInfo'
import type { StaffContact } from '../../services/people/StaffContact'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import { DayRangeFields } from '../../ui_kit/dates/DayRangeFields'
import { SearchableSelectField, type SelectOption } from '../../ui_kit/dropdowns/SearchableSelectField'
import { SelectField } from '../../ui_kit/dropdowns/SelectField'
import { LabeledField } from '../../ui_kit/fields/LabeledField'
import { RadioOptionGroup } from '../../ui_kit/fields/RadioOptionGroup'
import { ChoiceStrip } from '../../ui_kit/tabs/ChoiceStrip'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { StaffSearchField } from '../people/StaffSearchField'
import { OrganizationSearchField } from '../units/OrganizationSearchField'
import { chooseUnits } from '../units/OrganizationSearchSheet'
import styles from './FilterForm.module.css'
import type { ChoiceRow, DaysRow, FilterRow, PersonRow, UnitRow } from './FilterRow'

/** Draws the rows of a filter, one below the other. Scrolls between what stands above and below it. */
export function FilterForm<Values>({ rows, values, onChange }: FilterFormProps<Values>) {
  const t = useTexts()
  return (
    <div className={styles.form}>
      {rows
        .filter(({ when }) => when?.(values) ?? true)
        .map((row) => (
          <LabeledField key={row.label} label={t(row.label)}>
            <RowField row={row} values={values} onChange={onChange} />
          </LabeledField>
        ))}
    </div>
  )
}

export interface FilterFormProps<Values> {
  rows: readonly FilterRow<Values>[]
  values: Values
  onChange(changes: Partial<Values>): void
}

function RowField<Values>({ row, ...form }: RowProps<FilterRow<Values>, Values>) {
  switch (row.kind) {
    case 'person':
      return <PersonField row={row} {...form} />
    case 'unit':
      return <UnitField row={row} {...form} />
    case 'days':
      return <DaysField row={row} {...form} />
    default:
      return <ChoiceField row={row} {...form} />
  }
}

interface RowProps<Row, Values> extends Omit<FilterFormProps<Values>, 'rows'> {
  row: Row
}

function ChoiceField<Values>({ row, values, onChange }: RowProps<ChoiceRow<Values>, Values>) {
  const t = useTexts()
  const options = row.kind === 'grid' || row.isRequired ? row.options : withOneForAll(row.options)
  const all = options.find(({ id }) => id < 0)?.id ?? null
  const chosenId = (values[row.field] as number | null) ?? all
  const choose = (id: number | null) =>
    onChange({ [row.field]: id === null || id < 0 ? null : id } as Partial<Values>)
  const field = { options, selectedId: chosenId, onChange: choose }

  switch (row.kind) {
    case 'list':
      return <SelectField {...field} />
    case 'search':
      return <SearchableSelectField {...field} keepsOrder hint={t('choose')} />
    case 'radios':
      return (
        <RadioOptionGroup
          label={t(row.label)}
          options={options.map(({ id: value, ...option }) => ({ value, ...option }))}
          value={chosenId}
          onChange={choose}
        />
      )
    case 'grid':
      return (
        <ChoiceStrip
          look="grid"
          label={t(row.label)}
          choices={options}
          chosenId={chosenId}
          onChoose={(id) => choose(id === chosenId && all === null ? null : id)}
        />
      )
  }
}

function PersonField<Values>({ row, values, onChange }: RowProps<PersonRow<Values>, Values>) {
  const t = useTexts()
  const choose = (person: StaffContact | null) => onChange({ [row.field]: person } as Partial<Values>)
  return (
    <StaffSearchField
      hint={t('hint_search_sender_document')}
      value={(values[row.field] as StaffContact | null)?.fullName ?? ''}
      onSelect={choose}
      onClear={() => choose(null)}
    />
  )
}

function UnitField<Values>({ row, values, onChange }: RowProps<UnitRow<Values>, Values>) {
  const t = useTexts()
  const chosen = values[row.field] as SysOrganization | null
  const choose = (unit: SysOrganization | null) => onChange({ [row.field]: unit } as Partial<Values>)
  const chooseFromTree = async () => {
    const [unit] = (await chooseUnits({ chosen: chosen ? [chosen] : [], isMultiple: false })) ?? []
    if (unit) choose(unit)
  }
  return (
    <div className={styles.unit}>
      <OrganizationSearchField value={chosen?.name ?? ''} onSelect={choose} onClear={() => choose(null)} />
      <IconButton icon={Network} label={t('search_by_organization')} onClick={chooseFromTree} />
    </div>
  )
}

function DaysField<Values>({ row, values, onChange }: RowProps<DaysRow<Values>, Values>) {
  const t = useTexts()
  const fault = row.faultOf?.(values)
  return (
    <DayRangeFields
      days={{ fromDate: values[row.from] as Date, toDate: values[row.to] as Date }}
      latestDate={row.latestDate}
      fault={fault && t(fault)}
      onChange={({ fromDate, toDate }) =>
        onChange({
          ...(fromDate && { [row.from]: fromDate }),
          ...(toDate && { [row.to]: toDate }),
        } as Partial<Values>)
      }
    />
  )
}

/** The service names it in Vietnamese, whatever the language of the application. */
const withOneForAll = (options: readonly SelectOption[]) =>
  options.some(({ id }) => id < 0) ? options : [{ id: -1, label: 'Tất cả' }, ...options]
