import { searchForm } from '../../src/models/diacritics'
import { inventName } from './names'
import { isHead, type Person, type Traits } from './Person'
import { type PracticePerson, practicePeople } from './practicePeople'
import { chance } from './random'
import type { RoleCode } from './roles'
import { findUnit, type Unit, units } from './units'

/** The practice people, and invented ones on the posts that they leave free. */
export function staffOfAllUnits(): Person[] {
  const { pick } = chance(8497)
  const known = practicePeople.map(toPerson)
  const userNames = new Set(known.map(({ userName }) => userName))
  let nextId = 2000

  const invent = (unit: Unit, [position, code]: Post, head?: Person): Person => {
    const id = nextId++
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
      leaderIds: code === 'TL' && head ? [head.id] : [],
      mobile: id % 19 === 0 ? '' : traits.mobile,
      email: id % 23 === 0 ? '' : traits.email,
    }
  }

  return units.flatMap((unit) => {
    const staff = known.filter((person) => person.unit === unit)
    for (const post of postsOf(unit)) {
      const [position, code] = post
      const isTaken = code !== 'NV' && staff.some((person) => person.position === position)
      if (!isTaken) staff.push(invent(unit, post, staff.find(isHead)))
    }
    return staff.sort((a, b) => Number(isHead(b)) - Number(isHead(a)))
  })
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
  // Nobody has a number that begins with 054, so nobody is called by a slip.
  mobile: `054${String(id).padStart(7, '0')}`,
  email: `${userName}@orsa.example`,
  hasPicture: id % 3 > 0,
  birthDate: `${1966 + (id % 35)}-${twoDigits(1 + (id % 12))}-${twoDigits(1 + (id % 28))}`,
  birthPlace: birthPlaces[id % birthPlaces.length] ?? '',
  caSimPhoneNumber: '',
  certificates: 0,
  canApproveAll: false,
  isLocked: false,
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

type Post = readonly [position: string, role: RoleCode]

/** The posts of a unit by the first words of its name, its head first. */
const posts: Record<string, readonly Post[]> = {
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

function postsOf(unit: Unit) {
  const start = Object.keys(posts).find((words) => unit.name.startsWith(`${words} `))
  // A group of branches or companies has no people of its own.
  return (start && posts[start]) || []
}

function unitOf(id: number) {
  const unit = findUnit(id)
  if (!unit) throw new Error(`There is no unit ${id}`)
  return unit
}
