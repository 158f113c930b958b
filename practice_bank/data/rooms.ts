import { findUnit, type Unit } from './units'

export interface PracticeRoom {
  readonly id: number
  readonly code: string
  /** Null for one room, of which nothing else is known. */
  readonly facts: RoomFacts | null
  /** How much of each day is booked by others, from 0 (nothing) to 4 (everything). */
  readonly fullness: number
}

interface RoomFacts {
  readonly name: string
  readonly location: string
  readonly area: number
  readonly floor: number
  readonly seats: number
  readonly unit: Unit
  readonly services: readonly RoomFeature[]
  readonly equipment: readonly RoomFeature[]
}

interface RoomFeature {
  readonly id: number
  readonly name: string
}

const named = (names: readonly string[], firstId: number): readonly RoomFeature[] =>
  names.map((name, index) => ({ id: firstId + index, name }))

export const roomServices = named(
  ['Nước uống', 'Trà và cà phê', 'Hoa tươi', 'Lễ tân', 'Phiên dịch', 'Ghi hình', 'Ăn nhẹ'],
  1,
)
export const roomEquipment = named(
  ['Máy chiếu', 'Màn hình LED', 'Hội nghị truyền hình', 'Micro không dây', 'Bảng tương tác', 'Máy tính'],
  11,
)

const buildings = [
  ['A', 'Tòa nhà Hội sở, số 1 đường Ngân Hà'],
  ['B', 'Tòa nhà Sông Xanh, số 8 đường Ngân Hà'],
  ['C', 'Trung tâm Đào tạo, khu đô thị Bình Minh'],
] as const

const seats = [8, 12, 6, 10, 20, 16, 30, 60]
const owners = [200, 201, 300, 400].map((id) => findUnit(id) as Unit)

/** For this room, the bank tells which times are booked, but not whether any time is free. */
export const roomWithoutMark = 13
const bareRoom = 14

/** These rooms have only fixed meetings. */
const ownDays = [12, 13, 14]

/** The ids begin at 1. There are four rooms on a floor, and five floors in a building. */
export const meetingRooms: readonly PracticeRoom[] = Array.from({ length: 60 }, (_, index) => {
  const id = index + 1
  const [letter, location] = buildings[Math.floor(index / 20)] ?? buildings[0]
  const floor = 2 + (Math.floor(index / 4) % 5)
  const number = `${floor}0${1 + (index % 4)}`
  const has = ({ id: featureId }: RoomFeature) => (id * featureId) % 4 === 0
  const facts = {
    name: `Phòng họp ${number} nhà ${letter}`,
    location,
    area: 20 + 3 * (id % 8),
    floor,
    seats: seats[id % seats.length] ?? 8,
    unit: owners[id % owners.length] as Unit,
    services: roomServices.filter(has),
    equipment: roomEquipment.filter(has),
  }
  return {
    id,
    code: `${letter}${number}`,
    facts: id === bareRoom ? null : facts,
    fullness: ownDays.includes(id) ? 0 : id % 5,
  }
})

export const findRoom = (id: number) => meetingRooms.find((room) => room.id === id)
