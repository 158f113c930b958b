import { addDays, startOfToday, subDays } from 'date-fns'
import { formatDate } from '../../models/dates'
import { equal } from '../../models/equality'
import { json, list, optional, record, text, uncompared } from '../../models/record'
import { DocumentTab } from './DocumentTab'

/** What every search of documents begins with. */
const sharedFields = {
  keyword: text(),
  /** The id of the tab, in a list of its own. */
  statusDocument: list(json<number>()),
  /** [-1] stands for all. */
  statusProcessing: list(json<number>()),
  /** "2024-03-05" */
  fromDate: text(),
  toDate: text(),
  id: json<number | null>(),
}

/** What a document list searches for. The service wants all keys, in this order. */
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
  /** Whether the rows found for this search also answer the other one, on whose tab it depends what counts. */
  sameSearch(other: DocumentBodyParams) {
    const [tab = 0] = other.statusDocument
    return equal(filtersOn(tab, this), filtersOn(tab, other))
  }

  /** No keyword, no filter, the usual days. */
  get isDefaultSearch() {
    const fromDate = formatDate('yyyy-MM-dd', defaultSearchFromDate())
    const toDate = formatDate('yyyy-MM-dd', defaultSearchToDate())
    return new DocumentBodyParams({ statusProcessing: [-1], fromDate, toDate }).sameSearch(this)
  }
}

/** The same search as reports send it. */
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

const senderFilters = ['senderId', 'status', 'signer'] as const

const followedFilters = [
  'markDocument',
  'typeTransfer',
  'unitId',
  'organGroup',
  'documentGroups',
  'statusDocumentWeb',
  'autoKeyword',
  'documentReassigned',
] as const

type TabFilter = (typeof senderFilters | typeof followedFilters)[number] | 'opinionPromulgate'

/** The filters that only some tabs have, by the id of the tab. The others neither send nor compare them. */
export const tabFilters: Readonly<Record<number, readonly TabFilter[]>> = {
  [DocumentTab.received]: senderFilters,
  [DocumentTab.toComment]: ['opinionPromulgate'],
  [DocumentTab.skipped]: senderFilters,
  [DocumentTab.followed]: [...senderFilters, ...followedFilters],
}

/** All that is searched for, but what only other tabs have. */
function filtersOn(tab: number, { id, statusDocument, groupDocumentId, ...filters }: DocumentBodyParams) {
  const own = tabFilters[tab] ?? []
  const others: readonly string[] = Object.values(tabFilters)
    .flat()
    .filter((name) => !own.includes(name))
  const { status, signer, orgPublic } = filters
  const values = {
    ...filters,
    status: status ?? -1,
    signer: signer?.trim() ?? '',
    orgPublic: orgPublic?.trim() ?? '',
  }
  return Object.entries(values).filter(([name]) => !others.includes(name))
}

/** The days that a document list shows unless told. */
export const defaultSearchFromDate = () => subDays(startOfToday(), 88)
export const defaultSearchToDate = () => addDays(startOfToday(), 1)
