import type { DocumentFilterCatalog } from '../../models/DocumentFilterCatalog'
import { containsEnumName, type UserInfo } from '../../models/UserInfo'
import type { DocumentFilterValues } from '../../services/documents/DocumentFilterValues'
import type { DocumentStatusFilter } from '../../services/documents/DocumentStatusFilter'
import { DocumentTab } from '../../services/documents/DocumentTab'
import type { SelectOption } from '../../ui_kit/dropdowns/SearchableSelectField'
import type { Layout } from '../../ui_kit/look/layout'
import type { TextKey } from '../../ui_kit/texts/keys'

const { received, toComment, skipped, followed } = DocumentTab

/** What the advanced filter offers below its days, from the top down. */
const filterRows: readonly FilterRow[] = [
  { label: 'sender_document', kind: 'person', field: 'sender', tabs: [received, skipped, followed] },
  {
    label: 'status_read',
    kind: 'choice',
    field: 'readStatusId',
    options: ({ statusFilter }) => statusFilter.statusProcessing.map(statusOption),
  },
  {
    label: 'status_process',
    kind: 'choice',
    field: 'processStatusId',
    tabs: [received, skipped, followed],
    options: ({ statusFilter }) => statusFilter.statusProcessingEnums.map(statusOption),
  },
  {
    label: 'carry',
    kind: 'search',
    field: 'areaId',
    options: ({ catalog }) => catalog?.areas.map(({ areaId: id, name: label }) => ({ id, label })),
  },
  {
    label: 'priorities',
    kind: 'choice',
    field: 'priorityId',
    options: ({ catalog }) =>
      catalog?.priorities.map(({ priorityId: id, name, priorityName }) => ({
        id,
        label: name || priorityName,
      })),
  },
  {
    label: 'security',
    kind: 'choice',
    field: 'securityId',
    options: ({ catalog }) => catalog?.securityTypes.map(({ stypeId: id, name: label }) => ({ id, label })),
  },
  {
    label: 'form_document',
    kind: 'search',
    field: 'documentFormId',
    options: ({ catalog }) => catalog?.documentTypes.map(({ typeId: id, name: label }) => ({ id, label })),
  },
  {
    label: 'user_sign',
    kind: 'person',
    field: 'signer',
    tabs: [received, skipped, followed],
    tabletTabs: [received, skipped],
  },
  { label: 'org_release', kind: 'unit', field: 'releasingUnit' },
  {
    label: 'type_document',
    kind: 'choice',
    field: 'documentKind',
    options: fixed({
      0: 'Văn bản đi',
      1: 'Văn bản đến',
      3: 'Văn bản công khai',
      4: 'Văn bản phát hành ngoài Orsa',
      6: 'Văn bản đến điện tử',
    }),
  },
  {
    label: 'opinion_promugated',
    kind: 'choice',
    field: 'opinionGiven',
    tabs: [toComment],
    options: fixed({ 1: 'Đã cho ý kiến', 2: 'Chưa cho ý kiến' }),
  },
  {
    label: 'mark_important',
    kind: 'choice',
    field: 'importance',
    tabs: [followed],
    options: fixed({ 1: 'Quan trọng', 0: 'Không quan trọng' }),
  },
  {
    label: 'typeTransfer',
    kind: 'choice',
    field: 'typeTransfer',
    tabs: [followed],
    options: fixed({ 1: 'Tự động', 0: 'Thủ công' }),
  },
  { label: 'unitReceiver', kind: 'search', field: 'unitReceiver', tabs: [followed], options: unitsOfClerk },
  {
    label: 'documentGroups',
    kind: 'search',
    field: 'textGroupId',
    tabs: [followed],
    options: ({ catalog }) => catalog?.textGroups.map(groupOption),
  },
  {
    label: 'organGroup',
    kind: 'search',
    field: 'organGroupId',
    tabs: [followed],
    options: ({ catalog }) => catalog?.organGroups.map(groupOption),
  },
  {
    label: 'statusDocumentWeb',
    kind: 'choice',
    field: 'statusDocumentWeb',
    tabs: [followed],
    options: fixed({ 1: 'Quá hạn', 0: 'Đúng hạn' }),
  },
  {
    label: 'autoKeyword',
    kind: 'choice',
    field: 'autoKeyword',
    tabs: [followed],
    options: fixed({ 1: 'Tự động', 0: 'Thủ công' }),
  },
  {
    label: 'documentReassigned',
    kind: 'choice',
    field: 'documentReassigned',
    tabs: [followed],
    options: fixed({ 1: 'Có', 0: 'Không' }),
  },
]

export const filterRowsOf = (documentTypeId: number, layout: Layout) =>
  filterRows.filter(({ tabs, tabletTabs }) => {
    const offered = (layout === 'tablet' && tabletTabs) || tabs
    return !offered || offered.includes(documentTypeId)
  })

/** The options of a row, among them always one for all. */
export function optionsOf(row: ChoiceRow, sources: FilterSources): readonly SelectOption[] {
  const options = row.options(sources) ?? []
  return options.some(({ id }) => id < 0) ? options : [{ id: -1, label: 'Tất cả' }, ...options]
}

export type FilterRow = ChoiceRow | PersonRow | UnitRow

interface RowFrame {
  readonly label: TextKey
  /** Where it is offered; everywhere unless told. */
  readonly tabs?: readonly number[]
  /** On the tablet, if it differs. */
  readonly tabletTabs?: readonly number[]
}

/** A choice of the service's options, or of our own: short ones from a list, long ones by typing. */
export interface ChoiceRow extends RowFrame {
  readonly kind: 'choice' | 'search'
  readonly field: FieldsOf<number>
  options(sources: FilterSources): readonly SelectOption[] | undefined
}

interface PersonRow extends RowFrame {
  readonly kind: 'person'
  readonly field: 'sender' | 'signer'
}

interface UnitRow extends RowFrame {
  readonly kind: 'unit'
  readonly field: 'releasingUnit'
}

type FieldsOf<Value> = {
  [Field in keyof DocumentFilterValues]: DocumentFilterValues[Field] extends Value | null ? Field : never
}[keyof DocumentFilterValues]

/** Where the options come from. */
export interface FilterSources {
  readonly statusFilter: DocumentStatusFilter
  readonly catalog: DocumentFilterCatalog | null
  readonly user: UserInfo
}

const statusOption = ({ statusId: id, name: label }: { statusId: number; name: string }) => ({ id, label })

const groupOption = ({ id, name }: { id: number | null; name: string | null }) => ({
  id: id ?? 0,
  label: name ?? '',
})

/** Stored in Vietnamese, whatever the language of the application. */
function fixed(labels: Readonly<Record<number, string>>) {
  const options = Object.entries(labels).map(([id, label]) => ({ id: Number(id), label }))
  return () => options
}

/** The units in which the person handles the papers, or leads. */
function unitsOfClerk({ user }: FilterSources) {
  const roles = user.userRoles.filter((role) => containsEnumName([role], ['VT', 'LDDV']))
  const names = new Map(roles.map(({ sysOrganization: unit }) => [unit.sysOrganizationId, unit.pathName]))
  return [...names].map(([id, label]) => ({ id, label }))
}
