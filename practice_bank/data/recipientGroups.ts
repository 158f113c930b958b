import { isHead, type Person } from './Person'
import { drawnPeople, people, personCalled } from './people'
import { chance } from './random'
import { findUnit, type Unit, units } from './units'

/** People or units who receive documents together. */
export interface RecipientGroup {
  readonly id: number
  readonly name: string
  /**
   * The `typeId` of one of the `groupScopes`. Only group 906 has a number that isn't among them, to try out such data.
   */
  readonly scope: number
  /** The units of the group. Null if it consists of people. */
  readonly units: readonly Unit[] | null
  /** The people who receive the documents. For units, these are the managers. */
  readonly members: readonly Person[]
}

export const groupTypes = [
  { typeId: 1, typeName: 'Nhóm cá nhân', isDefault: true },
  { typeId: 2, typeName: 'Nhóm đơn vị', isDefault: false },
]

export const groupScopes = [
  { typeId: 0, typeName: 'Toàn ngân hàng', isDefault: true },
  { typeId: 1, typeName: 'Trong đơn vị', isDefault: false },
  { typeId: 2, typeName: 'Cá nhân tự tạo', isDefault: false },
]

export const managersOf = (unit: Unit) =>
  people.filter((person) => isHead(person) && person.roles.some((role) => role.unit === unit))

const ofPeople = (id: number, name: string, members: readonly Person[], scope = 0): RecipientGroup => ({
  ...{ id, name, scope, members },
  units: null,
})

const ofUnits = (id: number, name: string, units: readonly Unit[], scope = 0): RecipientGroup => ({
  ...{ id, name, scope, units },
  members: [...new Set(units.flatMap(managersOf))],
})

const secretaries = ['thuy.vu', 'quan.trinh', 'hanh.ta'].map(personCalled)
const divisions = [200, 300, 400, 500, 600, 700, 800, 900, 301, 302, 303, 304]
const branches = units.filter(({ name }) => name.startsWith('Chi nhánh'))
const projects = [
  'Ngân hàng số',
  'Kho dữ liệu',
  'Chấm điểm tín dụng',
  'Thẻ đồng thương hiệu',
  'Hóa đơn điện tử',
]
const teams = [
  'Ban điều hành',
  'Tổ nghiệp vụ',
  'Tổ kỹ thuật',
  'Tổ pháp lý',
  'Tổ kiểm thử',
  'Tổ đào tạo',
  'Tổ truyền thông',
]

/** Add new groups at the end, because some documents have already gone to the first ones. */
export const recipientGroups: readonly RecipientGroup[] = [
  ofPeople(901, 'Ban chỉ đạo chuyển đổi số', drawnPeople.slice(40, 65)),
  ofPeople(902, 'Tổ thư ký', secretaries, 1),
  ofPeople(904, 'Tổ công tác rà soát quy trình nghiệp vụ và văn bản nội bộ', drawnPeople.slice(80, 90), 1),
  ofPeople(905, 'Hội đồng thi đua, khen thưởng', drawnPeople.slice(100, 112)),
  ofUnits(
    903,
    'Các khối và phòng tại Hội sở chính',
    divisions.flatMap((id) => findUnit(id) ?? []),
  ),
  ofPeople(906, 'Nhóm công tác liên ngành', drawnPeople.slice(120, 127), 5),
  ofPeople(907, 'Nhóm mới, chưa có thành viên', [], 2),
  ...projects.flatMap((project, index) =>
    teams.map((team, place) => {
      const number = index * teams.length + place
      const first = chance('project group', number).below(drawnPeople.length - 30)
      const members = drawnPeople.slice(first, first + 4 + number)
      return ofPeople(910 + number, `Dự án ${project} - ${team}`, members, number % 3)
    }),
  ),
  ...Array.from({ length: 18 }, (_, index) =>
    ofUnits(
      950 + index,
      `Cụm chi nhánh số ${index + 1}`,
      branches.slice(index * 2, index * 2 + 4),
      index % 3,
    ),
  ),
]

export const findGroup = (id: number) => recipientGroups.find((group) => group.id === id)
