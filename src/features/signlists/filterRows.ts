import { DocumentFilterCatalog } from '../../models/DocumentFilterCatalog'
import { textFilterCatalog } from '../../services/documents/filterCatalogs'
import { SignList, SignPart } from '../../services/sign/SignList'
import {
  emptyFilter,
  type SignListFilter,
  type SignListPart,
  takesPerson,
  usualDays,
} from '../../services/sign/signListRequest'
import type { ListFilter } from '../../shared/filters/ListFilter'
import type { FormRow } from '../../shared/forms/FormRow'
import { SessionStore } from '../../state/Session'
import { type SelectOption, sortOptions } from '../../ui_kit/dropdowns/SearchableSelectField'
import { isTabletLayout } from '../../ui_kit/look/layout'

export const textFilter = (part: SignListPart, isForTicking = false): ListFilter<SignListFilter> => ({
  rows: filterRows(part, isForTicking),
  cleared: emptyFilter,
  confirmLabel: isTabletLayout() ? 'search_now' : 'confirm',
  clearsKeyword: true,
  isClearedByCancel: true,
})

/** The fields of the filter for a part of a tab. Texts that are being ticked can't be filtered by importance. */
function filterRows(
  { tabId, states }: SignListPart,
  isForTicking: boolean,
): readonly FormRow<SignListFilter>[] {
  const { orgRoles } = SessionStore.current
  const catalog = textFilterCatalog().state.value ?? new DocumentFilterCatalog()
  const isReview = tabId === SignList.review
  const hasImportance =
    isReview && states[0] !== SignPart.comingSoon && orgRoles.hasFlagAndList && !isForTicking
  return [
    isTabletLayout()
      ? { label: 'urgency_document', kind: 'radios', key: 'priorityId', options: prioritiesOf(catalog) }
      : { label: 'priorities', kind: 'grid', key: 'priorityId', options: prioritiesOf(catalog) },
    {
      label: 'carry',
      kind: 'search',
      key: 'areaId',
      options: sortOptions(catalog.areas.map(({ areaId: id, description: label }) => ({ id, label }))),
    },
    {
      label: 'form',
      kind: 'search',
      key: 'typeId',
      options: sortOptions(catalog.documentTypes.map(({ typeId: id, name: label }) => ({ id, label }))),
    },
    ...(hasImportance ? [importance] : []),
    ...(isReview && takesPerson(states)
      ? ([{ label: 'user_process', kind: 'search', key: 'personId', options: peopleOf(catalog) }] as const)
      : []),
    { label: 'time', kind: 'days', from: 'fromDate', to: 'toDate', usual: usualDays() },
  ]
}

/** These options are Vietnamese in every language. */
const importance: FormRow<SignListFilter> = {
  label: 'important_document',
  kind: 'list',
  key: 'importantMark',
  options: [
    { id: -1, label: 'Tất cả' },
    { id: 1, label: 'Quan trọng' },
    { id: 0, label: 'Thông thường' },
  ],
}

const prioritiesOf = ({ priorities }: DocumentFilterCatalog): readonly SelectOption[] =>
  priorities.map(({ priorityId: id, priorityName: label }) => ({ id, label, color: priorityColors[id] }))

const priorityColors: Readonly<Record<number, string>> = {
  2: 'var(--waiting)',
  4: 'var(--error)',
}

const peopleOf = ({ listPersonInCharge }: DocumentFilterCatalog) =>
  listPersonInCharge.map(({ id, name: label }) => ({ id, label }))
