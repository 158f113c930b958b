import { differenceInDays } from 'date-fns'
import { formatDate } from '../../models/dates'
import type { SysOrganization } from '../../models/UserInfo'
import type { StaffContact } from '../people/StaffContact'
import { DocumentBodyParams, defaultSearchFromDate, defaultSearchToDate } from './DocumentBodyParams'
import type { DocumentListItem } from './DocumentListItem'
import { type DocumentFilter, documentFilters, filtersOn } from './documentFilters'

/** The filter of a document list. Null doesn't restrict the search, but 0 does. */
export type DocumentFilterValues = {
  readonly [Filter in DocumentFilter as Filter['key']]: ValueOf[Filter['kind']] | null
} & { readonly fromDate: Date; readonly toDate: Date }

interface ValueOf {
  list: number
  search: number
  person: StaffContact
  unit: SysOrganization
}

export const emptyFilter = (): DocumentFilterValues => ({
  ...nothingChosen,
  fromDate: defaultSearchFromDate(),
  toDate: defaultSearchToDate(),
})

const nothingChosen = Object.fromEntries(documentFilters.map(({ key }) => [key, null])) as Record<
  DocumentFilter['key'],
  null
>

/** If the service would refuse these days, returns the translation key of the reason. Otherwise null. */
export function dateRangeFault({ fromDate, toDate }: Pick<DocumentFilterValues, 'fromDate' | 'toDate'>) {
  if (fromDate > toDate) return 'time_search_document_invalid'
  return differenceInDays(toDate, fromDate) > 364 ? 'max_time_search_document' : null
}

/** Returns the search for a tab. Filters that the tab doesn't have are left out. */
export function searchBody({ keyword, documentTypeId, groupId, filter }: DocumentSearch): DocumentBodyParams {
  const values: Record<DocumentFilter['key'], DocumentBodyParams[DocumentFilter['sentAs']]> = {
    ...filter,
    readStatusId: [filter.readStatusId ?? -1],
    sender: filter.sender?.staffId ?? null,
    signer: filter.signer?.fullName ?? null,
    releasingUnit: filter.releasingUnit?.name ?? null,
  }
  return new DocumentBodyParams({
    keyword,
    statusDocument: [documentTypeId],
    fromDate: formatDate('yyyy-MM-dd', filter.fromDate),
    toDate: formatDate('yyyy-MM-dd', filter.toDate),
    groupDocumentId: groupId,
    ...Object.fromEntries(filtersOn(documentTypeId).map(({ key, sentAs }) => [sentAs, values[key]])),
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
