import { startOfDay, subDays } from 'date-fns'
import { bankNow, formatDate } from '../../../models/dates'
import { FilteredSearchParams } from '../../../services/documents/DocumentBodyParams'
import { dateRangeFault } from '../../../services/documents/DocumentFilterValues'
import type { DocumentStatusFilter } from '../../../services/documents/DocumentStatusFilter'
import { DocumentTab } from '../../../services/documents/DocumentTab'
import type { StaffContact } from '../../../services/people/StaffContact'
import type { ListFilter } from '../../../shared/filters/ListFilter'
import type { FormRow } from '../../../shared/forms/FormRow'
import { isTabletLayout } from '../../../ui_kit/look/layout'

/** The filter for documents that people can report. Null means no restriction. */
export interface ReportDocumentFilter {
  readonly documentTypeId: number | null
  readonly readStatusId: number | null
  readonly fromDate: Date
  readonly toDate: Date
  readonly sender: StaffContact | null
  readonly processStatusId: number | null
}

/** Returns the filter at the start: the defaults from the service's catalogue, and the last ninety days. */
export function firstFilter(catalog: DocumentStatusFilter): ReportDocumentFilter {
  const markedIn = (statuses: DocumentStatusFilter['statusProcessing']) => {
    const id = statuses.find(({ isDefault }) => isDefault)?.statusId ?? -1
    return id < 0 ? null : id
  }
  const today = startOfDay(bankNow())
  return {
    documentTypeId: catalog.statusDocument.find(({ isDefault }) => isDefault)?.typeId ?? DocumentTab.received,
    readStatusId: markedIn(catalog.statusProcessing),
    fromDate: subDays(today, 89),
    toDate: today,
    sender: null,
    processStatusId: markedIn(catalog.statusProcessingEnums),
  }
}

export function searchOf(keyword: string, filter: ReportDocumentFilter) {
  const hasMore = isReceived(filter)
  return new FilteredSearchParams({
    keyword,
    statusDocument: [filter.documentTypeId ?? DocumentTab.received],
    statusProcessing: [filter.readStatusId ?? -1],
    fromDate: formatDate('yyyy-MM-dd', filter.fromDate),
    toDate: formatDate('yyyy-MM-dd', filter.toDate),
    id: null,
    senderId: (hasMore && filter.sender?.staffId) || null,
    status: hasMore ? filter.processStatusId : null,
  })
}

export const documentFilter = (catalog: DocumentStatusFilter): ListFilter<ReportDocumentFilter> => ({
  rows: rowsOf(catalog),
  cleared: firstFilter(catalog),
  clearsKeyword: true,
  faultsOf: (values) => ({ fromDate: dateRangeFault(values) }),
})

const rowsOf = ({
  statusDocument,
  statusProcessing,
  statusProcessingEnums,
}: DocumentStatusFilter): readonly FormRow<ReportDocumentFilter>[] => [
  {
    label: 'list_document',
    kind: 'radios',
    key: 'documentTypeId',
    options: statusDocument.map(({ typeId: id, name: label }) => ({ id, label })),
    required: true,
    // On tablets people can only report received documents.
    when: () => !isTabletLayout(),
  },
  { label: 'status_read', kind: 'radios', key: 'readStatusId', options: statusProcessing.map(optionOf) },
  { label: 'time', kind: 'days', from: 'fromDate', to: 'toDate', latestDate: bankNow() },
  { label: 'sender_document', kind: 'person', key: 'sender', when: isReceived },
  {
    label: 'status_process',
    kind: 'radios',
    key: 'processStatusId',
    options: statusProcessingEnums.map(optionOf),
    when: isReceived,
  },
]

function isReceived({ documentTypeId }: ReportDocumentFilter) {
  return documentTypeId === DocumentTab.received
}

const optionOf = ({ statusId: id, name: label }: DocumentStatusFilter['statusProcessing'][number]) => ({
  id,
  label,
})
