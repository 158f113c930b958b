import { searchForm } from '../../src/models/diacritics'
import { inventName } from './names'
import { isHead, type Person, type Traits } from './Person'
import { type PracticePerson, practicePeople } from './practicePeople'
import { chance } from './random'
import type { RoleCode } from './roles'
import { findUnit, type Unit, units } from './units'

/** Returns the `practicePeople`, and invented people on all other posts. The head of each unit comes first. */
export function staffOfAllUnits(): Person[] {
  const known = practicePeople.map(toPerson)
  const posts = units.flatMap((unit) => freePosts(unit, known))
  // Newcomers come last, so that nobody else's user name changes.
  posts.sort((a, b) => Number(a.isNewcomer) - Number(b.isNewcomer))
  const userNames = new Set(known.map(({ userName }) => userName))
  const staff = [...known, ...posts.map((post) => invent(post, userNames))]
  return units.flatMap((unit) =>
    staff
      .filter((person) => person.unit === unit)
      .sort((a, b) => Number(isHead(b)) - Number(isHead(a)) || a.id - b.id),
  )
}

function invent({ id, position, code, unit, headId, isNewcomer }: FreePost, userNames: Set<string>): Person {
  const { pick } = chance('staff', id)
  const sex = pick(['female', 'male'] as const)
  const fullName = inventName(pick, sex)
  const userName = freeUserName(fullName, userNames)
  const traits = usualTraits(id, userName)
  return {
    ...traits,
    id,
    userName,
    realm: 'internal',
    fullName,
    sex,
    position,
    unit,
    roles: [{ code, unit }],
    leaderIds: code === 'TL' ? [headId] : [],
    mobile: id % 19 === 0 ? '' : traits.mobile,
    email: id % 23 === 0 ? '' : traits.email,
    isNewcomer,
  }
}

function toPerson({ who, unitId, ...known }: PracticePerson): Person {
  const userName = known.userName.replace('member\\', '')
  const ownUnit = unitOf(unitId)
  return {
    ...usualTraits(known.id, userName),
    ...known,
    userName,
    realm: userName === known.userName ? 'internal' : 'member',
    unit: ownUnit,
    roles: known.roles.map((role) =>
      typeof role === 'string' ? { code: role, unit: ownUnit } : { code: role[0], unit: unitOf(role[1]) },
    ),
  }
}

const usualTraits = (id: number, userName: string): Traits => ({
  leaderIds: [],
  // No real number begins with 054, so nobody is called by mistake.
  mobile: `054${String(id).padStart(7, '0')}`,
  email: `${userName}@orsa.example`,
  hasPicture: id % 3 > 0,
  birthDate: `${1966 + (id % 35)}-${twoDigits(1 + (id % 12))}-${twoDigits(1 + (id % 28))}`,
  birthPlace: birthPlaces[id % birthPlaces.length] ?? '',
  caSimPhoneNumber: '',
  certificates: 0,
  canApproveAll: false,
  isLocked: false,
  isNewcomer: false,
})

const twoDigits = (number: number) => String(number).padStart(2, '0')

const birthPlaces = ['Hà Nội', 'Nam Định', 'Nghệ An', 'Huế', 'Đà Nẵng', 'Bình Định', 'Cần Thơ']

/** "Nguyễn Thu Hà" is "ha.nguyen", her namesakes "ha.nguyen2" and so on. */
function freeUserName(fullName: string, taken: Set<string>) {
  const words = searchForm(fullName).split(' ')
  const name = `${words.at(-1)}.${words[0]}`
  let free = name
  for (let number = 2; taken.has(free); number++) free = `${name}${number}`
  taken.add(free)
  return free
}

type Post = readonly [position: string, role: RoleCode, mark?: 'newcomer']

/**
 * The posts of units, by the first words of their names. The head's post comes first. The place of a post decides the
 * id of its holder, so new posts come last, marked as "newcomer".
 */
const posts: Record<string, readonly Post[]> = {
  Ban: [
    ['Trợ lý phụ trách tài chính', 'TL', 'newcomer'],
    ['Trợ lý phụ trách nhân sự', 'TL', 'newcomer'],
    ['Trợ lý phụ trách công nghệ', 'TL', 'newcomer'],
  ],
  'Văn phòng': [
    ['Chánh Văn phòng', 'LDDV'],
    ['Trợ lý Chánh Văn phòng', 'TL'],
    ['Văn thư', 'VT'],
  ],
  Khối: [
    ['Giám đốc Khối', 'LDDV'],
    ['Trợ lý Giám đốc Khối', 'TL'],
    ['Văn thư', 'VT'],
  ],
  'Phòng giao dịch': [['Giám đốc phòng giao dịch', 'TTDV']],
  Phòng: [
    ['Trưởng phòng', 'TTDV'],
    ['Phó Trưởng phòng', 'NV'],
    ['Chuyên viên chính', 'NV'],
    ['Chuyên viên', 'NV'],
  ],
  'Chi nhánh': [
    ['Giám đốc chi nhánh', 'LDDV'],
    ['Văn thư', 'VT'],
  ],
  'Công ty': [
    ['Giám đốc công ty', 'LDDV'],
    ['Văn thư', 'VT'],
  ],
}

interface FreePost {
  readonly id: number
  readonly position: string
  readonly code: RoleCode
  readonly unit: Unit
  readonly headId: number
  readonly isNewcomer: boolean
}

function freePosts(unit: Unit, known: readonly Person[]): FreePost[] {
  const staff = known.filter((person) => person.unit === unit)
  const idOf = (place: number) => unit.id * 100 + place
  const headId = staff.find(isHead)?.id ?? idOf(1)
  // A group of branches or companies has no people of its own.
  const start = Object.keys(posts).find((words) => unit.name.startsWith(`${words} `)) ?? ''
  return (posts[start] ?? []).flatMap(([position, code, mark], index) => {
    const isTaken = code !== 'NV' && staff.some((person) => person.position === position)
    return isTaken
      ? []
      : { id: idOf(index + 1), position, code, unit, headId, isNewcomer: mark !== undefined }
  })
}

function unitOf(id: number) {
  const unit = findUnit(id)
  if (!unit) throw new Error(`There is no unit ${id}`)
  return unit
}
