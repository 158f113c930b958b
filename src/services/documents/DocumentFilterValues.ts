import { differenceInDays } from 'date-fns'
import { formatDate } from '../../models/dates'
import type { SysOrganization } from '../../models/UserInfo'
import type { StaffContact } from '../people/StaffContact'
import {
  DocumentBodyParams,
  defaultSearchFromDate,
  defaultSearchToDate,
  tabFilters,
} from './DocumentBodyParams'
import type { DocumentListItem } from './DocumentListItem'

/** The filter of a document list. Null doesn't restrict the search, but 0 does. */
export interface DocumentFilterValues {
  readonly readStatusId: number | null
  readonly processStatusId: number | null
  readonly sender: StaffContact | null
  readonly fromDate: Date
  readonly toDate: Date
  readonly areaId: number | null
  readonly priorityId: number | null
  readonly securityId: number | null
  readonly documentFormId: number | null
  readonly signer: StaffContact | null
  readonly releasingUnit: SysOrganization | null
  readonly documentKind: number | null
  readonly opinionGiven: number | null
  readonly importance: number | null
  readonly typeTransfer: number | null
  readonly unitReceiver: number | null
  readonly organGroupId: number | null
  readonly textGroupId: number | null
  readonly statusDocumentWeb: number | null
  readonly autoKeyword: number | null
  readonly documentReassigned: number | null
}

export const emptyFilter = (): DocumentFilterValues => ({
  readStatusId: null,
  processStatusId: null,
  sender: null,
  fromDate: defaultSearchFromDate(),
  toDate: defaultSearchToDate(),
  areaId: null,
  priorityId: null,
  securityId: null,
  documentFormId: null,
  signer: null,
  releasingUnit: null,
  documentKind: null,
  opinionGiven: null,
  importance: null,
  typeTransfer: null,
  unitReceiver: null,
  organGroupId: null,
  textGroupId: null,
  statusDocumentWeb: null,
  autoKeyword: null,
  documentReassigned: null,
})

/** Returns why the service would refuse these days, as the key of a text. Null if it accepts them. */
export function dateRangeFault({ fromDate, toDate }: Pick<DocumentFilterValues, 'fromDate' | 'toDate'>) {
  if (fromDate > toDate) return 'time_search_document_invalid'
  return differenceInDays(toDate, fromDate) > 364 ? 'max_time_search_document' : null
}

/** Returns the search for a tab. Filters that the tab doesn't have are left out. */
export function searchBody({ keyword, documentTypeId, groupId, filter }: DocumentSearch): DocumentBodyParams {
  const onSomeTabs = {
    senderId: filter.sender?.staffId ?? null,
    status: filter.processStatusId,
    signer: filter.signer?.fullName ?? null,
    opinionPromulgate: filter.opinionGiven,
    markDocument: filter.importance,
    typeTransfer: filter.typeTransfer,
    unitId: filter.unitReceiver,
    organGroup: filter.organGroupId,
    documentGroups: filter.textGroupId,
    statusDocumentWeb: filter.statusDocumentWeb,
    autoKeyword: filter.autoKeyword,
    documentReassigned: filter.documentReassigned,
  }
  const onThisTab = (tabFilters[documentTypeId] ?? []).map((name) => [name, onSomeTabs[name]])
  return new DocumentBodyParams({
    keyword,
    statusDocument: [documentTypeId],
    statusProcessing: [filter.readStatusId ?? -1],
    fromDate: formatDate('yyyy-MM-dd', filter.fromDate),
    toDate: formatDate('yyyy-MM-dd', filter.toDate),
    groupDocumentId: groupId,
    areaId: filter.areaId,
    priorityId: filter.priorityId,
    securityTypeId: filter.securityId,
    typeId: filter.documentFormId,
    orgPublic: filter.releasingUnit?.name ?? null,
    arrive: filter.documentKind,
    ...Object.fromEntries(onThisTab),
  })
}

/** Whether a document still matches the search. It may have been read or marked meanwhile. */
export const isStillFound = (
  { confirmTime, isImportantAll }: DocumentListItem,
  { statusProcessing: [status = -1], markDocument }: DocumentBodyParams,
) =>
  (status < 0 || status === Number(Boolean(confirmTime))) &&
  (typeof markDocument !== 'number' || markDocument === Number(isImportantAll === 1))

export interface DocumentSearch {
  readonly keyword: string
  /** The id of the tab. */
  readonly documentTypeId: number
  readonly groupId: number | null
  readonly filter: DocumentFilterValues
}
