import type { DocumentBodyParams } from './DocumentBodyParams'
import { DocumentTab } from './DocumentTab'

const { received, toComment, skipped, followed } = DocumentTab
const withSender = [received, skipped, followed]

/**
 * The filters of the document lists, from top to bottom. Their values, the search and the form all use this table.
 * `fromDate` and `toDate` have no row here, because one field in the form sets both.
 */
export const documentFilters = [
  { key: 'sender', sentAs: 'senderId', kind: 'person', label: 'sender_document', tabs: withSender },
  { key: 'readStatusId', sentAs: 'statusProcessing', kind: 'list', label: 'status_read' },
  { key: 'processStatusId', sentAs: 'status', kind: 'list', label: 'status_process', tabs: withSender },
  { key: 'areaId', sentAs: 'areaId', kind: 'search', label: 'carry' },
  { key: 'priorityId', sentAs: 'priorityId', kind: 'list', label: 'priorities' },
  { key: 'securityId', sentAs: 'securityTypeId', kind: 'list', label: 'security' },
  { key: 'documentFormId', sentAs: 'typeId', kind: 'search', label: 'form_document' },
  { key: 'signer', sentAs: 'signer', kind: 'person', label: 'user_sign', tabs: withSender },
  { key: 'releasingUnit', sentAs: 'orgPublic', kind: 'unit', label: 'org_release' },
  { key: 'documentKind', sentAs: 'arrive', kind: 'list', label: 'type_document' },
  {
    key: 'opinionGiven',
    sentAs: 'opinionPromulgate',
    kind: 'list',
    label: 'opinion_promugated',
    tabs: [toComment],
  },
  { key: 'importance', sentAs: 'markDocument', kind: 'list', label: 'mark_important', tabs: [followed] },
  { key: 'typeTransfer', sentAs: 'typeTransfer', kind: 'list', label: 'typeTransfer', tabs: [followed] },
  { key: 'unitReceiver', sentAs: 'unitId', kind: 'search', label: 'unitReceiver', tabs: [followed] },
  { key: 'textGroupId', sentAs: 'documentGroups', kind: 'search', label: 'documentGroups', tabs: [followed] },
  { key: 'organGroupId', sentAs: 'organGroup', kind: 'search', label: 'organGroup', tabs: [followed] },
  {
    key: 'statusDocumentWeb',
    sentAs: 'statusDocumentWeb',
    kind: 'list',
    label: 'statusDocumentWeb',
    tabs: [followed],
  },
  { key: 'autoKeyword', sentAs: 'autoKeyword', kind: 'list', label: 'autoKeyword', tabs: [followed] },
  {
    key: 'documentReassigned',
    sentAs: 'documentReassigned',
    kind: 'list',
    label: 'documentReassigned',
    tabs: [followed],
  },
] as const satisfies readonly FilterEntry[]

export type DocumentFilter = (typeof documentFilters)[number]

interface FilterEntry {
  /** The key of the value in `DocumentFilterValues`. */
  readonly key: string
  readonly sentAs: keyof DocumentBodyParams
  /** The kind of the field in the form. It also decides the type of the value. */
  readonly kind: 'list' | 'search' | 'person' | 'unit'
  /** The translation key of the filter's name. */
  readonly label: string
  /** The tabs that have this filter. By default all of them. */
  readonly tabs?: readonly number[]
}

/** Returns the filters of a tab. The others are neither shown, sent nor compared there. */
export const filtersOn = (tab: number) =>
  documentFilters.filter(({ tabs }: FilterEntry) => tabs?.includes(tab) ?? true)
