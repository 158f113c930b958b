import { DocumentFilterCatalog } from '../../models/DocumentFilterCatalog'
import { containsEnumName, type UserInfo } from '../../models/UserInfo'
import {
  type DocumentFilterValues,
  dateRangeFault,
  emptyFilter,
} from '../../services/documents/DocumentFilterValues'
import { DocumentStatusFilter } from '../../services/documents/DocumentStatusFilter'
import { DocumentTab } from '../../services/documents/DocumentTab'
import { documentFilterCatalog, statusFilters } from '../../services/documents/filterCatalogs'
import type { ListFilter } from '../../shared/filters/ListFilter'
import type { FormRow } from '../../shared/forms/FormRow'
import { SessionStore } from '../../state/Session'
import { isTabletLayout, type Layout } from '../../ui_kit/look/layout'

const { received, toComment, skipped, followed } = DocumentTab

export const documentFilter = (documentTypeId: number): ListFilter<DocumentFilterValues> => ({
  rows: filterRowsOf(documentTypeId, isTabletLayout() ? 'tablet' : 'phone', {
    statusFilter: statusFilters().state.value ?? new DocumentStatusFilter(),
    catalog: documentFilterCatalog().state.value ?? new DocumentFilterCatalog(),
    user: SessionStore.current.user,
  }),
  cleared: emptyFilter(),
  clearsKeyword: true,
  faultsOf: (values) => ({ fromDate: dateRangeFault(values) }),
})

/** Returns the fields of the filter for a tab. */
export const filterRowsOf = (
  documentTypeId: number,
  layout: Layout,
  sources: FilterSources,
): readonly FormRow<DocumentFilterValues>[] =>
  documentRows(sources).filter(({ tabs, tabletTabs }) => {
    const offered = (layout === 'tablet' && tabletTabs) || tabs
    return !offered || offered.includes(documentTypeId)
  })

/** The data that contains the options. */
export interface FilterSources {
  readonly statusFilter: DocumentStatusFilter
  readonly catalog: DocumentFilterCatalog
  readonly user: UserInfo
}

type DocumentFilterRow = FormRow<DocumentFilterValues> & {
  /** The tabs that have this field. By default all of them. */
  readonly tabs?: readonly number[]
  /** The tabs on tablets, if they differ. */
  readonly tabletTabs?: readonly number[]
}

/** All fields, from top to bottom. */
const documentRows = ({ statusFilter, catalog, user }: FilterSources): readonly DocumentFilterRow[] => [
  { label: 'time', kind: 'days', from: 'fromDate', to: 'toDate' },
  { label: 'sender_document', kind: 'person', key: 'sender', tabs: [received, skipped, followed] },
  {
    label: 'status_read',
    kind: 'list',
    key: 'readStatusId',
    options: statusFilter.statusProcessing.map(statusOption),
  },
  {
    label: 'status_process',
    kind: 'list',
    key: 'processStatusId',
    tabs: [received, skipped, followed],
    options: statusFilter.statusProcessingEnums.map(statusOption),
  },
  {
    label: 'carry',
    kind: 'search',
    key: 'areaId',
    options: catalog.areas.map(({ areaId: id, name: label }) => ({ id, label })),
  },
  {
    label: 'priorities',
    kind: 'list',
    key: 'priorityId',
    options: catalog.priorities.map(({ priorityId: id, name, priorityName }) => ({
      id,
      label: name || priorityName,
    })),
  },
  {
    label: 'security',
    kind: 'list',
    key: 'securityId',
    options: catalog.securityTypes.map(({ stypeId: id, name: label }) => ({ id, label })),
  },
  {
    label: 'form_document',
    kind: 'search',
    key: 'documentFormId',
    options: catalog.documentTypes.map(({ typeId: id, name: label }) => ({ id, label })),
  },
  {
    label: 'user_sign',
    kind: 'person',
    key: 'signer',
    tabs: [received, skipped, followed],
    tabletTabs: [received, skipped],
  },
  { label: 'org_release', kind: 'unit', key: 'releasingUnit' },
  {
    label: 'type_document',
    kind: 'list',
    key: 'documentKind',
    options: fixed(
      [0, 'Văn bản đi'],
      [1, 'Văn bản đến'],
      [3, 'Văn bản công khai'],
      [4, 'Văn bản phát hành ngoài Orsa'],
      [6, 'Văn bản đến điện tử'],
    ),
  },
  {
    label: 'opinion_promugated',
    kind: 'list',
    key: 'opinionGiven',
    tabs: [toComment],
    options: fixed([1, 'Đã cho ý kiến'], [2, 'Chưa cho ý kiến']),
  },
  {
    label: 'mark_important',
    kind: 'list',
    key: 'importance',
    tabs: [followed],
    options: fixed([1, 'Quan trọng'], [0, 'Không quan trọng']),
  },
  {
    label: 'typeTransfer',
    kind: 'list',
    key: 'typeTransfer',
    tabs: [followed],
    options: fixed([1, 'Tự động'], [0, 'Thủ công']),
  },
  {
    label: 'unitReceiver',
    kind: 'search',
    key: 'unitReceiver',
    tabs: [followed],
    options: unitsOfClerk(user),
  },
  {
    label: 'documentGroups',
    kind: 'search',
    key: 'textGroupId',
    tabs: [followed],
    options: catalog.textGroups.map(groupOption),
  },
  {
    label: 'organGroup',
    kind: 'search',
    key: 'organGroupId',
    tabs: [followed],
    options: catalog.organGroups.map(groupOption),
  },
  {
    label: 'statusDocumentWeb',
    kind: 'list',
    key: 'statusDocumentWeb',
    tabs: [followed],
    options: fixed([1, 'Quá hạn'], [0, 'Đúng hạn']),
  },
  {
    label: 'autoKeyword',
    kind: 'list',
    key: 'autoKeyword',
    tabs: [followed],
    options: fixed([1, 'Tự động'], [0, 'Thủ công']),
  },
  {
    label: 'documentReassigned',
    kind: 'list',
    key: 'documentReassigned',
    tabs: [followed],
    options: fixed([1, 'Có'], [0, 'Không']),
  },
]

const statusOption = ({ statusId: id, name: label }: { statusId: number; name: string }) => ({ id, label })

const groupOption = ({ id, name }: { id: number | null; name: string | null }) => ({
  id: id ?? 0,
  label: name ?? '',
})

/** These options are in Vietnamese, whatever the language of the application. */
const fixed = (...options: readonly (readonly [id: number, label: string])[]) =>
  options.map(([id, label]) => ({ id, label }))

/** The units in which the person is a clerk or a leader. */
function unitsOfClerk(user: UserInfo) {
  const roles = user.userRoles.filter((role) => containsEnumName([role], ['VT', 'LDDV']))
  const names = new Map(roles.map(({ sysOrganization: unit }) => [unit.sysOrganizationId, unit.pathName]))
  return [...names].map(([id, label]) => ({ id, label }))
}
