import type { RoomFeature } from '../../../services/meetings/MeetingRoom'
import type { RoomSearchParams } from '../../../services/meetings/RoomSearchParams'
import { useControllerState } from '../../../state/hooks'
import { RemovableChip } from '../../../ui_kit/rows/RemovableChip'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { MeetingRoomController } from './MeetingRoomController'
import styles from './TabletRooms.module.css'

/** The conditions of the room search. People can remove each of them. */
export function ActiveSearchConditionsRow({ list }: { list: MeetingRoomController }) {
  const t = useTexts()
  const { search } = useControllerState(list)
  const { value: catalog } = useControllerState(list.catalog)
  if (!search) return null
  const { times, minFreeTime, minScale, sysCatIds, unit } = search
  const features = [catalog?.services, catalog?.equipment].map((all) => chosenOf(all, sysCatIds))
  const chips: readonly Chip[] = [
    { label: times?.join(' - '), without: { times: null } },
    { label: minFreeTime > 0 && `${minFreeTime} ${t('hour')}`, without: { minFreeTime: 0 } },
    { label: minScale > 0 && `${minScale} ${t('slot')}`, without: { minScale: 0 } },
    ...features.map((chosen) => ({
      label: chosen.map(({ name }) => name).join(', '),
      without: { sysCatIds: sysCatIds.filter((id) => !chosen.some(({ sysCatId }) => sysCatId === id)) },
    })),
    { label: unit?.name, without: { unit: null } },
  ]
  return (
    <div className={styles.chips}>
      {chips.map(
        ({ label, without }, place) =>
          label && (
            <RemovableChip
              // biome-ignore lint/suspicious/noArrayIndexKey: each has its place
              key={place}
              label={label}
              onRemove={() => list.conditionsChanged(without)}
            />
          ),
      )}
    </div>
  )
}

interface Chip {
  /** Empty if the search doesn't have this condition. */
  readonly label: string | false | undefined
  readonly without: Partial<RoomSearchParams>
}

/** Returns the ticked features, in the order in which they were ticked. */
const chosenOf = (features: readonly RoomFeature[] | null | undefined, ids: readonly number[]) =>
  ids.flatMap((id) => features?.filter(({ sysCatId }) => sysCatId === id) ?? [])
