import { Armchair, Building2 } from 'lucide-react'
import type { RoomAvailability } from '../../../services/meetings/RoomAvailability'
import { StatusChip } from '../../../ui_kit/rows/StatusChip'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { RoomOccupancyBar } from '../RoomOccupancyBar'
import styles from './RoomCard.module.css'

/** A room with its free and taken half hours of a day. */
export function RoomCard({ availability, day, isChosen, onOpen }: RoomCardProps) {
  const t = useTexts()
  const { basicMeetingResourceDTO: room, status: isFree, meetingTimes } = availability
  return (
    <button
      type="button"
      className={styles.card}
      data-full={!isFree || undefined}
      aria-current={isChosen || undefined}
      onClick={() => onOpen()}
    >
      <span className={styles.line}>
        <b>{room?.code ?? 'N/A'}</b>
        <StatusChip
          text={t(isFree ? 'still_empty' : 'all_site')}
          color={isFree ? 'var(--green-24)' : 'var(--slate-26)'}
        />
      </span>
      <span className={styles.line}>
        <span>
          <Armchair size={16} aria-hidden />
          {room?.scale ?? 0} {t('slot')}
        </span>
        <span>
          <Building2 size={16} aria-hidden />
          {t('floor')} {room?.floor ?? 0}
        </span>
      </span>
      <RoomOccupancyBar day={day} taken={(meetingTimes ?? []).flatMap((time) => time ?? [])} />
    </button>
  )
}

interface RoomCardProps {
  availability: RoomAvailability
  day: Date
  /** Whether the room is open beside the list. */
  isChosen?: boolean
  onOpen(): void
}
