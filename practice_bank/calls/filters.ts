import { DocumentTab } from '../../src/services/documents/DocumentTab'
import type { Call, Calls } from '../Call'
import { areaOf, documentForms } from '../data/classification'
import {
  areaNames,
  documentTypeNames,
  organGroupNames,
  priorityNames,
  securityNames,
  textGroupNames,
} from '../data/documentKinds'
import type { Person } from '../data/Person'
import { people } from '../data/people'
import { units } from '../data/units'

// The choices in the filters of the document and signing lists.

export const documentFilterCalls: Calls = {
  'document/v1.0/filter': () => ({
    statusDocument: tabs.map(([typeId, name], index) => ({
      typeId,
      name,
      isDefault: index === 0,
      groupDocument: typeId === DocumentTab.grouped ? groups : [],
    })),
    statusProcessing: statuses(['Tất cả', 'Chưa đọc', 'Đã đọc'], 0),
    statusProcessingEnums: statuses(['Tất cả', 'Chưa xử lý', 'Đã xử lý'], -1),
  }),
}

export const textFilterCalls: Calls = {
  'sign/v1.0/text/filter': signFilterCatalog,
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

const groups = ['Chỉ đạo điều hành', 'Quy định nội bộ', 'Thông báo'].map((name, index) => ({
  sysCatId: 501 + index,
  code: `GROUP_${index + 1}`,
  name,
  value: `${index + 1}`,
  sysCatType: { sysCatTypeId: 50, code: 'DOCUMENT_GROUP', name: 'Nhóm văn bản' },
}))

/** The first name means "all" and has the id -1. */
const statuses = (names: readonly string[], chosen: number) =>
  names.map((name, index) => ({ statusId: index - 1, name, isDefault: index - 1 === chosen }))

/** In the signing lists, each filter begins with a choice for "all". */
function signFilterCatalog(call: Call<number>) {
  const all = { name: 'Tất cả', isDefault: true }
  return {
    ...filterCatalog(call),
    priorities: [{ priorityId: -1, priorityName: all.name, ...all }, ...priorities],
    documentTypes: [
      { typeId: -1, ...all },
      ...documentTypes.map((documentType) => ({ ...documentType, isDefault: false })),
    ],
    areas: areas.map((area) => ({ ...area, description: area.name })),
  }
}

/** Returns the people who assist this person, and those who assist the same leaders as this person. */
export const assistantsAround = (person: Person) =>
  people.filter(({ leaderIds }) => leaderIds.some((id) => id === person.id || person.leaderIds.includes(id)))

/** The application has its own default dates, so none are sent. */
function filterCatalog({ person }: Call<number>) {
  const assistants = assistantsAround(person)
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
      (name, index) => ({ reasonId: index + 1, priorityId: 3, name }),
    ),
    receiverPlaces: [
      'Các khối, phòng ban tại Hội sở; mạng lưới chi nhánh',
      'Ban Tổng Giám đốc',
      'Ngân hàng Nhà nước Việt Nam',
    ],
    // In requests, the application uses other keys for these units.
    vhrOrgDTOList: units.slice(0, 20).map(({ id, pathName }) => ({ sysOrganizationId: id, pathName })),
  }
}

const priorities = priorityNames.map((name, index) => ({ priorityId: index + 1, priorityName: name, name }))

const states = [
  { states: [-1], stateName: 'Tất cả', isDefault: true },
  { states: [1], stateName: 'Chờ ký' },
  { states: [2], stateName: 'Đã ký' },
  { states: [3], stateName: 'Từ chối' },
]

const documentTypes = documentTypeNames.map((name, index) => ({
  typeId: index + 1,
  name,
  abbreviate: documentForms[index]?.abbreviate,
  isActive: 1,
  isDefault: index === 0,
}))

const areas = [
  { areaId: -1, name: 'Tất cả', description: 'Tất cả', isDefault: true },
  ...areaNames.map((_, index) => areaOf(index + 1)),
]

const securityTypes = securityNames.map((name, index) => ({ stypeId: index + 1, name }))

function groupOption(name: string, index: number) {
  return { id: index + 1, name, isDefault: 0 }
}
