import { DocumentFilterCatalog } from '../../models/DocumentFilterCatalog'
import { containsEnumName, type UserInfo } from '../../models/UserInfo'
import {
  type DocumentFilterValues,
  dateRangeFault,
  emptyFilter,
} from '../../services/documents/DocumentFilterValues'
import { DocumentStatusFilter } from '../../services/documents/DocumentStatusFilter'
import { DocumentTab } from '../../services/documents/DocumentTab'
import { filtersOn } from '../../services/documents/documentFilters'
import { documentFilterCatalog, statusFilters } from '../../services/documents/filterCatalogs'
import type { ListFilter } from '../../shared/filters/ListFilter'
import type { FormRow } from '../../shared/forms/FormRow'
import { SessionStore } from '../../state/Session'
import { isTabletLayout, type Layout } from '../../ui_kit/look/layout'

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

export function filterRowsOf(
  documentTypeId: number,
  layout: Layout,
  sources: FilterSources,
): readonly FormRow<DocumentFilterValues>[] {
  const options = optionsFrom(sources)
  const hasSigner = layout === 'phone' || documentTypeId !== DocumentTab.followed
  return [
    { label: 'time', kind: 'days', from: 'fromDate', to: 'toDate' },
    ...filtersOn(documentTypeId)
      .filter(({ key }) => key !== 'signer' || hasSigner)
      .map((filter) =>
        filter.kind === 'list' || filter.kind === 'search'
          ? { ...filter, options: options[filter.key] }
          : filter,
      ),
  ]
}

export interface FilterSources {
  readonly statusFilter: DocumentStatusFilter
  readonly catalog: DocumentFilterCatalog
  readonly user: UserInfo
}

const optionsFrom = ({ statusFilter, catalog, user }: FilterSources) => ({
  readStatusId: statusFilter.statusProcessing.map(statusOption),
  processStatusId: statusFilter.statusProcessingEnums.map(statusOption),
  areaId: catalog.areas.map(({ areaId: id, name: label }) => ({ id, label })),
  priorityId: catalog.priorities.map(({ priorityId: id, name, priorityName }) => ({
    id,
    label: name || priorityName,
  })),
  securityId: catalog.securityTypes.map(({ stypeId: id, name: label }) => ({ id, label })),
  documentFormId: catalog.documentTypes.map(({ typeId: id, name: label }) => ({ id, label })),
  documentKind: fixed(
    [0, 'Văn bản đi'],
    [1, 'Văn bản đến'],
    [3, 'Văn bản công khai'],
    [4, 'Văn bản phát hành ngoài Orsa'],
    [6, 'Văn bản đến điện tử'],
  ),
  opinionGiven: fixed([1, 'Đã cho ý kiến'], [2, 'Chưa cho ý kiến']),
  importance: fixed([1, 'Quan trọng'], [0, 'Không quan trọng']),
  typeTransfer: fixed([1, 'Tự động'], [0, 'Thủ công']),
  unitReceiver: unitsOfClerk(user),
  textGroupId: catalog.textGroups.map(groupOption),
  organGroupId: catalog.organGroups.map(groupOption),
  statusDocumentWeb: fixed([1, 'Quá hạn'], [0, 'Đúng hạn']),
  autoKeyword: fixed([1, 'Tự động'], [0, 'Thủ công']),
  documentReassigned: fixed([1, 'Có'], [0, 'Không']),
})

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
