import type { ComponentProps } from 'react'
import { formatDate } from '../../models/dates'
import { digitsIn, plainDigits } from '../../models/digits'
import type { SysOrganization } from '../../models/UserInfo'
import type { StaffContact } from '../../services/people/StaffContact'
import { CalendarDateField } from '../../ui_kit/dates/CalendarDateField'
import { DayRangeFields } from '../../ui_kit/dates/DayRangeFields'
import { pickDate } from '../../ui_kit/dates/pickDate'
import { SearchableSelectField, type SelectOption } from '../../ui_kit/dropdowns/SearchableSelectField'
import { SelectField } from '../../ui_kit/dropdowns/SelectField'
import { AppTextField } from '../../ui_kit/fields/AppTextField'
import { CheckBox } from '../../ui_kit/fields/CheckBox'
import { RadioOptionGroup } from '../../ui_kit/fields/RadioOptionGroup'
import { TapField } from '../../ui_kit/fields/TapField'
import { TickOptionGroup } from '../../ui_kit/fields/TickOptionGroup'
import { ChoiceStrip } from '../../ui_kit/tabs/ChoiceStrip'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { PersonPicker } from '../people/PersonPicker'
import { StaffSearchField } from '../people/StaffSearchField'
import { chooseUnits } from '../units/OrganizationSearchSheet'
import { UnitSearch } from '../units/UnitSearch'
import type {
  BoxInput,
  ChoiceInput,
  DayInput,
  DaysInput,
  FormRow,
  Options,
  PersonInput,
  TextInput,
  TicksInput,
  UnitInput,
} from './FormRow'

/** The control of a field, without its label. */
export function RowControl<Values extends object>({ row, ...field }: RowProps<FormRow<Values>, Values>) {
  switch (row.kind) {
    case 'text':
    case 'number':
    case 'phone':
    case 'email':
      return <TextField row={row} {...field} />
    case 'ticks':
      return <TicksField row={row} {...field} />
    case 'box':
      return <BoxField row={row} {...field} />
    case 'person':
    case 'people':
      return <PersonField row={row} {...field} />
    case 'unit':
    case 'units':
      return <UnitField row={row} {...field} />
    case 'day':
      return <DayField row={row} {...field} />
    case 'days':
      return <DaysField row={row} {...field} />
    case 'own':
      return row.draw(field)
    default:
      return <ChoiceField row={row as ChoiceInput<Values, number>} {...field} />
  }
}

interface RowProps<Row, Values> {
  row: Row & Pick<FormRow<Values>, 'hint'>
  values: Values
  hasError: boolean
  isFilter: boolean
  isRequired: boolean
  onChange(changes: Partial<Values>): void
}

function TextField<Values>({ row, values, hasError, onChange }: RowProps<TextInput<Values>, Values>) {
  const t = useTexts()
  const { key, kind, lines, maxLength, hint } = row
  return (
    <AppTextField
      hint={hint ? t(hint) : ''}
      {...ways[kind]}
      maxLength={maxLength}
      lines={lines}
      value={(values[key] as string | null) ?? ''}
      hasError={hasError}
      onChange={(text) => onChange(change(key, text))}
    />
  )
}

/** The on-screen keyboard for each kind of text, and the letters that the field accepts. */
const ways: Record<TextInput<unknown>['kind'], Partial<ComponentProps<typeof AppTextField>>> = {
  text: {},
  number: { inputMode: 'numeric', clean: digitsIn },
  phone: {
    inputMode: 'tel',
    clean: (text) =>
      plainDigits(text)
        .replace(/[^\d+]/g, '')
        .replace(/(?!^)\+/g, ''),
  },
  email: { inputMode: 'email', autoCapitalize: 'none' },
}

function ChoiceField<Values>({
  row,
  values,
  hasError,
  isFilter,
  isRequired,
  onChange,
}: RowProps<ChoiceInput<Values, number>, Values>) {
  const t = useTexts()
  const given = optionsOf(row.options, values)
  // Some lists of options contain one for "all". This option makes sense in a filter, but not in a form.
  const options =
    isFilter && !isRequired ? withOneForAll(given, row.kind) : given.filter((option) => !isForAll(option))
  const hasOneForAll = options.some(isForAll)
  const chosenId = (values[row.key] as number | null) ?? (hasOneForAll ? -1 : null)
  const choose = (id: number | null) => onChange(change(row.key, id === -1 ? null : id))
  const canClear = !hasOneForAll && !isRequired
  const field = {
    ...{ options, selectedId: chosenId, hasError, onChange: choose },
    hint: t(row.hint ?? 'choose'),
    onClear: canClear ? () => choose(null) : undefined,
  }

  switch (row.kind) {
    case 'list':
      return <SelectField {...field} />
    case 'search':
      return <SearchableSelectField {...field} keepsOrder />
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
          onChoose={(id) => choose(id === chosenId && canClear ? null : id)}
        />
      )
  }
}

/** Adds an option for "all" if there is none. A grid doesn't need it: a second tap on a choice clears it. */
function withOneForAll(options: readonly SelectOption[], kind: string) {
  // This label is always in Vietnamese, like the options that come from the service.
  return kind === 'grid' || options.some(isForAll) ? options : [{ id: -1, label: 'Tất cả' }, ...options]
}

const isForAll = ({ id }: SelectOption) => id === -1

function TicksField<Values>({ row, values, onChange }: RowProps<TicksInput<Values>, Values>) {
  const t = useTexts()
  return (
    <TickOptionGroup
      label={t(row.label)}
      options={optionsOf(row.options, values)}
      chosenIds={values[row.key] as readonly number[]}
      onChange={(ids) => onChange(change(row.key, ids))}
    />
  )
}

function BoxField<Values>({ row, values, onChange }: RowProps<BoxInput<Values>, Values>) {
  const t = useTexts()
  return (
    <CheckBox
      label={t(row.label)}
      isTicked={values[row.key] === true}
      onChange={(isTicked) => onChange(change(row.key, isTicked))}
    />
  )
}

function PersonField<Values>({ row, values, hasError, onChange }: RowProps<PersonInput<Values>, Values>) {
  const t = useTexts()
  const hint = t(row.hint ?? 'hint_search_sender_document')
  const choose = (chosen: StaffContact | readonly StaffContact[] | null) => onChange(change(row.key, chosen))
  if (row.kind === 'people') {
    const chosen = values[row.key] as readonly StaffContact[]
    return <PersonPicker hint={hint} chosen={chosen} hasError={hasError} onChange={choose} />
  }
  const person = values[row.key] as StaffContact | null
  return (
    <StaffSearchField
      hint={hint}
      value={person ? (row.nameOf?.(person) ?? person.fullName) : ''}
      hasError={hasError}
      onSelect={choose}
      onClear={() => choose(null)}
    />
  )
}

function UnitField<Values>({
  row,
  values,
  hasError,
  isRequired,
  onChange,
}: RowProps<UnitInput<Values>, Values>) {
  const t = useTexts()
  const isMultiple = row.kind === 'units'
  const value = values[row.key] as SysOrganization | readonly SysOrganization[] | null
  const chosen = [value ?? []].flat() as readonly SysOrganization[]
  const name = chosen.map((unit) => row.nameOf?.(unit) ?? unit.name).join(', ')
  const choose = (units: readonly SysOrganization[]) =>
    onChange(change(row.key, isMultiple ? units : (units[0] ?? null)))
  const chooseFromTree = async () => {
    const units = await chooseUnits({ chosen, isMultiple })
    if (units) choose(units)
  }
  if (isMultiple) {
    return (
      <TapField
        label={t(row.label)}
        value={name}
        placeholder={t(row.hint ?? 'choose')}
        hasError={hasError}
        onTap={chooseFromTree}
        onClear={isRequired ? undefined : () => choose([])}
      />
    )
  }
  return <UnitSearch name={name} chosen={chosen} hasError={hasError} onChange={choose} />
}

function DayField<Values>({
  row,
  values,
  hasError,
  isRequired,
  onChange,
}: RowProps<DayInput<Values>, Values>) {
  const t = useTexts()
  const { key, earliestDate, latestDate } = row
  const day = values[key] as Date | null
  const choose = async () => {
    const chosen = await pickDate({ startDate: day ?? undefined, earliestDate, latestDate })
    if (chosen) onChange(change(key, chosen))
  }
  return (
    <CalendarDateField
      label={t(row.label)}
      value={day ? formatDate('dd/MM/yyyy', day) : ''}
      placeholder={row.hint ? t(row.hint) : 'dd/mm/yyyy'}
      hasError={hasError}
      onTap={choose}
      onClear={isRequired ? undefined : () => onChange(change(key, null))}
    />
  )
}

function DaysField<Values>({ row, values, hasError, onChange }: RowProps<DaysInput<Values>, Values>) {
  const { from, to, latestDate, usual } = row
  return (
    <DayRangeFields
      days={{
        fromDate: (values[from] as Date | null) ?? usual?.fromDate ?? null,
        toDate: (values[to] as Date | null) ?? usual?.toDate ?? null,
      }}
      latestDate={latestDate}
      hasError={hasError}
      onChange={({ fromDate, toDate }) =>
        onChange({ ...(fromDate && change(from, fromDate)), ...(toDate && change(to, toDate)) })
      }
    />
  )
}

const change = <Values,>(key: keyof Values, value: unknown) => ({ [key]: value }) as Partial<Values>

const optionsOf = <Values, Id>(options: Options<Values, Id>, values: Values) =>
  typeof options === 'function' ? options(values) : options
