import { addDays, startOfToday, subDays } from 'date-fns'
import { formatDate } from '../../models/dates'
import { equal } from '../../models/equality'
import { json, list, optional, record, text, uncompared } from '../../models/record'
import { filtersOn } from './documentFilters'

/** The first fields of every search for documents. */
const sharedFields = {
  keyword: text(),
  /** A list that only contains the id of the tab. */
  statusDocument: list(json<number>()),
  /** [-1] means all. */
  statusProcessing: list(json<number>()),
  /** "2024-03-05" */
  fromDate: text(),
  toDate: text(),
  id: json<number | null>(),
}

/** The search of a document list. The service expects all keys, in this order. */
export class DocumentBodyParams extends record(
  'DocumentBodyParams',
  {
    ...sharedFields,
    groupDocumentId: json<number | null>(),
    senderId: json<number | null>(),
    status: json<number | null>(),
    areaId: json<number | null>(),
    priorityId: json<number | null>(),
    securityTypeId: json<number | null>(),
    typeId: json<number | null>(),
    /** A full name. */
    signer: optional(text()),
    /** The name of a unit. */
    orgPublic: optional(text()),
    arrive: json<number | null>(),
    opinionPromulgate: json<number | null>(),
    markDocument: uncompared(json<number | null>()),
    typeTransfer: uncompared(json<number | null>()),
    unitId: uncompared(json<number | null>()),
    organGroup: uncompared(json<number | null>()),
    documentGroups: uncompared(json<number | null>()),
    statusDocumentWeb: uncompared(json<number | null>()),
    autoKeyword: uncompared(json<number | null>()),
    documentReassigned: uncompared(json<number | null>()),
  },
  {
    prints: ['keyword', 'statusDocument', 'statusProcessing', 'fromDate', 'toDate', 'id', 'groupDocumentId'],
  },
) {
  /** Whether both searches find the same rows. Compares only the filters that the tab of `other` has. */
  sameSearch(other: DocumentBodyParams) {
    const [tab = 0] = other.statusDocument
    return equal(comparedOn(tab, this), comparedOn(tab, other))
  }

  /** Whether there is no keyword and no filter but the default days. */
  get isDefaultSearch() {
    const fromDate = formatDate('yyyy-MM-dd', defaultSearchFromDate())
    const toDate = formatDate('yyyy-MM-dd', defaultSearchToDate())
    return new DocumentBodyParams({ statusProcessing: [-1], fromDate, toDate }).sameSearch(this)
  }
}

/** The search for documents to put into a report. */
export class FilteredSearchParams extends record(
  'DocumentBodyParams',
  { ...sharedFields, senderId: json<number | null>(), status: json<number | null>() },
  {
    prints: [
      'keyword',
      'statusDocument',
      'statusProcessing',
      'fromDate',
      'toDate',
      'id',
      'senderId',
      'status',
    ],
  },
) {}

/** Returns the values that decide which rows a search finds on a tab. */
function comparedOn(tab: number, search: DocumentBodyParams) {
  const { keyword, fromDate, toDate, status, signer, orgPublic } = search
  const values = {
    ...search,
    status: status ?? -1,
    signer: signer?.trim() ?? '',
    orgPublic: orgPublic?.trim() ?? '',
  }
  return [keyword, fromDate, toDate, ...filtersOn(tab).map(({ sentAs }) => values[sentAs])]
}

export const defaultSearchFromDate = () => subDays(startOfToday(), 88)
export const defaultSearchToDate = () => addDays(startOfToday(), 1)
