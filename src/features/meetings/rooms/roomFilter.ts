import { anyRoom } from '../../../services/meetings/RoomSearchParams'
import type { ListFilter } from '../../../shared/filters/ListFilter'
import { filterRows, type RoomFilter } from './filterRows'
import type { MeetingRoomController } from './MeetingRoomController'

/**
 * The fields of the room search, for a sheet on phones and a panel on tablets. Their first values come from
 * `filterInForce`.
 */
export function roomFilter({ state, catalog }: MeetingRoomController): ListFilter<RoomFilter> {
  return {
    rows: filterRows(catalog.state.value, state.openPanel === 'keyword'),
    cleared: { ...anyRoom, day: state.day },
    confirmLabel: 'confirm',
  }
}

export const filterInForce = ({ state: { day, search } }: MeetingRoomController): RoomFilter => ({
  ...(search ?? anyRoom),
  day,
})

export function searchFor(
  list: MeetingRoomController,
  chosen: RoomFilter,
  { cleared }: ListFilter<RoomFilter>,
) {
  const { day, ...search } = chosen
  list.searched({ day, search: chosen === cleared ? null : search })
}
