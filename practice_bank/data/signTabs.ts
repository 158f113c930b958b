import { hasRole, isHead, type Person } from './Person'
import type { RoleCode } from './roles'

/** A list of texts, for people with one of these roles. `states` are the parts of the list. */
interface SignTab {
  readonly id: number
  readonly name: string
  readonly roles: readonly RoleCode[]
  readonly states: readonly (readonly [state: number, name: string])[]
}

const tabs: readonly SignTab[] = [
  {
    id: 0,
    name: 'Trình ký',
    roles: ['NV', 'VT', 'TL', 'LDDV', 'TTDV'],
    states: [
      [0, 'Chưa trình'],
      [1, 'Đang xử lý'],
      [2, 'Bị từ chối'],
      [3, 'Chờ ban hành'],
      [4, 'Đã ban hành'],
    ],
  },
  {
    id: 1,
    name: 'Ký duyệt',
    roles: ['LDDV', 'TTDV'],
    states: [
      [-10, 'Chờ ký'],
      [-40, 'Đã ký'],
      [-20, 'Đã từ chối'],
      [-70, 'Chờ cho ý kiến'],
      [-80, 'Đã cho ý kiến'],
      [-99, 'Sắp tới lượt'],
    ],
  },
  {
    id: 2,
    name: 'Ban hành',
    roles: ['VT'],
    states: [
      [0, 'Chờ ban hành'],
      [4, 'Đã ban hành'],
    ],
  },
  {
    id: 3,
    name: 'Xét duyệt',
    roles: ['TL', 'LDDV'],
    states: [
      [10, 'Chờ xét duyệt'],
      [91, 'Chờ bổ sung hồ sơ'],
      [92, 'Đã bổ sung hồ sơ'],
      [20, 'Đã từ chối'],
      [40, 'Đã xét duyệt'],
      [93, 'Lãnh đạo chưa ký'],
      [94, 'Lãnh đạo đã ký'],
      [95, 'Lãnh đạo từ chối'],
      [-99, 'Sắp tới lượt'],
    ],
  },
  {
    id: 4,
    name: 'Kiểm soát thể thức',
    roles: ['VT'],
    states: [
      [0, 'Chờ kiểm soát'],
      [4, 'Đã kiểm soát'],
      [2, 'Đã từ chối'],
    ],
  },
  { id: 5, name: 'Ký nháy', roles: ['NV', 'LDDV', 'TTDV'], states: [[0, 'Chờ ký nháy']] },
  {
    id: 6,
    name: 'Trợ lý rà soát',
    roles: ['TL', 'LDDV'],
    states: [
      [10, 'Chờ xét duyệt'],
      [91, 'Chờ bổ sung hồ sơ'],
    ],
  },
  { id: 7, name: 'Ký ủy quyền', roles: [], states: [[-10, 'Chờ ký']] },
]

/** Returns the name of a state, such as "Đã ký". */
export const stateName = (tab: number, state: number) =>
  tabs.find(({ id }) => id === tab)?.states.find(([each]) => each === state)?.[1]

const authorised = ['phuong.do', 'minh.hoang']

/**
 * Returns the lists of texts that the person may open: those for the person's roles, and the `given` ones. The asset
 * management company signs elsewhere, so its staff have only the `given` lists.
 */
export function signTabsOf(person: Person, given: readonly number[] = []) {
  const isOwn = ({ id, roles }: SignTab) =>
    id === 7 ? authorised.includes(person.userName) : person.unit.id !== 2402 && hasRole(person, ...roles)
  const found = tabs.filter((tab) => isOwn(tab) || given.includes(tab.id))
  // For leaders, the list of their own texts comes last.
  return isHead(person) ? found.toSorted((a, b) => Number(a.id === 0) - Number(b.id === 0)) : found
}
