import {
  Area,
  CvPriorityReason,
  DocumentPriority,
  DocumentStateOption,
  DocumentType,
  GroupOption,
  SecurityType,
} from '../../src/models/DocumentFilterCatalog'
import { CategoryItem } from '../../src/models/SystemCategory'
import {
  DocumentGroupCategory,
  DocumentProcessModel,
  DocumentStatusFilter,
  DocumentStatusModel,
} from '../../src/services/documents/DocumentStatusFilter'
import { DocumentTab } from '../../src/services/documents/DocumentTab'
import type { Call, Calls } from '../Call'
import {
  areaNames,
  documentTypeNames,
  organGroupNames,
  priorityNames,
  securityNames,
  textGroupNames,
} from '../data/documentKinds'
import { people } from '../data/people'
import { units } from '../data/units'

// What the filters of the document and signing lists offer.

export const documentFilterCalls: Calls = {
  'document/v1.0/filter': () =>
    new DocumentStatusFilter({
      statusDocument: tabs.map(
        ([typeId, name], index) =>
          new DocumentStatusModel({
            typeId,
            name,
            isDefault: index === 0,
            groupDocument: typeId === DocumentTab.grouped ? groups : [],
          }),
      ),
      statusProcessing: statuses(['Tất cả', 'Chưa đọc', 'Đã đọc'], 0),
      statusProcessingEnums: statuses(['Tất cả', 'Chưa xử lý', 'Đã xử lý'], -1),
    }),
}

export const textFilterCalls: Calls = {
  'sign/v1.0/text/filter': filterCatalog,
  'text/v1.0/web/text/filter': filterCatalog,
}

const tabs: readonly [typeId: number, name: string][] = [
  [DocumentTab.received, 'Văn bản đến'],
  [DocumentTab.toComment, 'Cho ý kiến ban hành'],
  [DocumentTab.transferred, 'Đã chuyển'],
  [DocumentTab.grouped, 'Nhóm văn bản'],
  [DocumentTab.skipped, 'Đã bỏ qua'],
  [DocumentTab.followed, 'Theo dõi'],
]

const groups = ['Chỉ đạo điều hành', 'Quy định nội bộ', 'Thông báo'].map(
  (name, index) =>
    new DocumentGroupCategory({
      sysCatId: 501 + index,
      code: `GROUP_${index + 1}`,
      name,
      value: `${index + 1}`,
      sysCatType: new CategoryItem({ sysCatTypeId: 50, code: 'DOCUMENT_GROUP', name: 'Nhóm văn bản' }),
    }),
)

/** Their ids begin with -1. */
const statuses = (names: readonly string[], chosen: number) =>
  names.map(
    (name, index) => new DocumentProcessModel({ statusId: index - 1, name, isDefault: index - 1 === chosen }),
  )

/** Without dates, since the application knows the usual ones. */
function filterCatalog({ person }: Call<number>) {
  const assistants = people.filter(({ leaderIds }) => leaderIds.includes(person.id))
  return {
    priorities,
    states,
    documentTypes,
    areas,
    securityTypes,
    listAssistant: Object.fromEntries(assistants.map(({ id, fullName }) => [id, fullName])),
    organGroups: organGroupNames.map(groupOption),
    textGroups: textGroupNames.map(groupOption),
    cvPriorityReasonDto: ['Theo yêu cầu của cơ quan quản lý', 'Theo chỉ đạo của Ban Điều hành'].map(
      (name, index) => new CvPriorityReason({ reasonId: index + 1, priorityId: 3, name }),
    ),
    // Read under other keys than the application writes.
    vhrOrgDTOList: units.slice(0, 20).map(({ id, pathName }) => ({ sysOrganizationId: id, pathName })),
  }
}

const priorities = priorityNames.map(
  (name, index) => new DocumentPriority({ priorityId: index + 1, priorityName: name, name }),
)

const states = [
  { states: [-1], stateName: 'Tất cả', isDefault: true },
  { states: [1], stateName: 'Chờ ký' },
  { states: [2], stateName: 'Đã ký' },
  { states: [3], stateName: 'Từ chối' },
].map((state) => new DocumentStateOption(state))

const documentTypes = documentTypeNames.map(
  (name, index) => new DocumentType({ typeId: index + 1, name, isActive: 1, isDefault: index === 0 }),
)

const areas = [
  new Area({ areaId: -1, name: 'Tất cả', isDefault: true }),
  ...areaNames.map((name, index) => new Area({ areaId: index + 1, name })),
]

const securityTypes = securityNames.map((name, index) => new SecurityType({ stypeId: index + 1, name }))

function groupOption(name: string, index: number) {
  return new GroupOption({ id: index + 1, name, isDefault: 0 })
}
