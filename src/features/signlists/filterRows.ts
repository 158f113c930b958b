import { isSameDay } from 'date-fns'
import type { DocumentFilterCatalog } from '../../models/DocumentFilterCatalog'
import type { UserOrgRoles } from '../../models/UserOrgRoles'
import {
  type SignListFilter,
  type SignListSearch,
  takesPerson,
  usualDays,
} from '../../services/sign/signListRequest'
import type { FilterRow } from '../../shared/filters/FilterRow'
import { orange } from '../../shared/signtext/textStatusColor'
import type { DayRange } from '../../ui_kit/dates/DayRangeFields'
import { type SelectOption, sortOptions } from '../../ui_kit/dropdowns/SearchableSelectField'
import type { Layout } from '../../ui_kit/look/layout'

/** In the form the usual days stand as chosen ones. */
export type FilterValues = Omit<SignListFilter, keyof DayRange> & DayRange

export function valuesOf({ fromDate, toDate, ...filter }: SignListFilter): FilterValues {
  const days = usualDays()
  return { ...filter, fromDate: fromDate ?? days.fromDate, toDate: toDate ?? days.toDate }
}

export function filterOf({ fromDate, toDate, ...values }: FilterValues): SignListFilter {
  const days = usualDays()
  return {
    ...values,
    fromDate: isSameDay(fromDate, days.fromDate) ? null : fromDate,
    toDate: isSameDay(toDate, days.toDate) ? null : toDate,
  }
}

/** What the filter offers for a part of a tab. Texts to tick can't be searched by their importance. */
export function filterRows(
  { tabId, states }: Pick<SignListSearch, 'tabId' | 'states'>,
  { layout, catalog, orgRoles, isForTicking = false }: FilterSources,
): readonly FilterRow<FilterValues>[] {
  const hasImportance = tabId === 3 && states[0] !== -99 && orgRoles.hasFlagAndList && !isForTicking
  return [
    layout === 'phone'
      ? { label: 'priorities', kind: 'grid', field: 'priorityId', options: prioritiesOf(catalog) }
      : { label: 'urgency_document', kind: 'radios', field: 'priorityId', options: prioritiesOf(catalog) },
    {
      label: 'carry',
      kind: 'search',
      field: 'areaId',
      options: sortOptions(catalog.areas.map(({ areaId: id, description: label }) => ({ id, label }))),
    },
    {
      label: 'form',
      kind: 'search',
      field: 'typeId',
      options: sortOptions(catalog.documentTypes.map(({ typeId: id, name: label }) => ({ id, label }))),
    },
    ...(hasImportance ? [importance] : []),
    ...(tabId === 3 && takesPerson(states)
      ? ([{ label: 'user_process', kind: 'search', field: 'personId', options: peopleOf(catalog) }] as const)
      : []),
    { label: 'time', kind: 'days', from: 'fromDate', to: 'toDate' },
  ]
}

interface FilterSources {
  readonly layout: Layout
  readonly catalog: DocumentFilterCatalog
  readonly orgRoles: UserOrgRoles
  readonly isForTicking?: boolean
}

/** Stored in Vietnamese, whatever the language of the application. */
const importance: FilterRow<FilterValues> = {
  label: 'important_document',
  kind: 'list',
  field: 'importantMark',
  options: [
    { id: -1, label: 'Tất cả' },
    { id: 1, label: 'Quan trọng' },
    { id: 0, label: 'Thông thường' },
  ],
}

const prioritiesOf = ({ priorities }: DocumentFilterCatalog): readonly SelectOption[] =>
  priorities.map(({ priorityId: id, priorityName: label }) => ({ id, label, color: priorityColors[id] }))

const priorityColors: Readonly<Record<number, string>> = {
  2: orange,
  4: 'var(--error)',
}

const peopleOf = ({ listPersonInCharge }: DocumentFilterCatalog) =>
  listPersonInCharge.map(({ id, name: label }) => ({ id, label }))
