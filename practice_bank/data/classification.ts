import { areaNames, documentTypeNames, priorityNames, securityNames } from './documentKinds'

// The choices for classifying a text, with the keys of the services.

const reasonNames: Readonly<Record<number, readonly (readonly [reasonId: number, name: string])[]>> = {
  2: [
    [5, 'Thời hạn báo cáo dưới năm ngày'],
    [6, 'Theo chỉ đạo của Ban Điều hành'],
  ],
  3: [
    [8, 'Theo yêu cầu của cơ quan quản lý'],
    [9, 'Thời hạn báo cáo dưới hai ngày'],
  ],
  4: [
    [11, 'Theo yêu cầu của cơ quan quản lý trong ngày'],
    [12, 'Sự cố hệ thống'],
    [13, 'Theo chỉ đạo trực tiếp của Tổng Giám đốc'],
  ],
}

export const reasonsOf = (priorityId: number) =>
  (reasonNames[priorityId] ?? []).map(([reasonId, name]) => ({ reasonId, name, priorityId }))

export const priorityGroups = priorityNames.map((name, index) => ({
  priorityId: index + 1,
  name,
  cvPriorityReasonDTOS: reasonsOf(index + 1),
  // For the highest priority, people write the reason in their own words.
  isTextBox: index === 4,
  isComboboxSuggestPriority: false,
}))

const abbreviations = ['CV', 'QĐ', 'TTr', 'TB', 'HĐ']

export const documentForms = [
  ...documentTypeNames.map((name, index) => ({
    typeId: index + 1,
    name,
    abbreviate: abbreviations[index] ?? '',
  })),
  { typeId: 1002, name: 'Văn bản liên thông', abbreviate: 'LT' },
  { typeId: 10000, name: 'Văn bản khác', abbreviate: '' },
]

export const areaOf = (areaId: number) => {
  const name = areaNames[areaId - 1] ?? ''
  return { areaId, name, description: name }
}

export const securityTypes = securityNames.map((name, index) => ({ stypeId: index + 1, name, isActive: 1 }))

const levelNames = ['Cấp phòng', 'Cấp ngân hàng']

/**
 * The books by level and security type. For secret texts, only the whole bank has a book (id 21), and departments have
 * none.
 */
export const books = [
  ...levelNames.flatMap((levelName, level) =>
    securityTypes
      .filter(({ stypeId }) => stypeId !== 2 || level === 1)
      .map(({ stypeId, name }) => ({
        mediaType: 0,
        levelId: level + 1,
        securityType: stypeId,
        typeBookPromulgateId: level * 10 + 9 + stypeId,
        levelName,
        typeBookPromulgateName: `Sổ văn bản ${name.toLowerCase()}, ${levelName.toLowerCase()}`,
        isArrive: 0,
      })),
  ),
  ...[
    { isArrive: 1, typeBookPromulgateId: 31, typeBookPromulgateName: 'Sổ văn bản đến' },
    { isArrive: 3, typeBookPromulgateId: 32, typeBookPromulgateName: 'Sổ văn bản công khai' },
    {
      mediaType: 4,
      securityType: 1,
      typeBookPromulgateId: 33,
      typeBookPromulgateName: 'Sổ phát hành ra ngoài',
    },
  ].map((book) => ({
    mediaType: null,
    levelId: null,
    securityType: null,
    levelName: null,
    isArrive: 0,
    ...book,
  })),
]
