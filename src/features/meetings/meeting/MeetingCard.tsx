import { Clock } from 'lucide-react'
import type { CSSProperties } from 'react'
import { formatTimeRange } from '../../../models/dates'
import type { Meeting } from '../../../services/meetings/Meeting'
import { meetingStatusColor } from '../rules'
import { MeetingActionsMenu } from './MeetingActionsMenu'
import styles from './MeetingCard.module.css'
import { MeetingStatusChip } from './MeetingStatusChip'

/** A meeting in the list of the person's bookings, or in the list of a room, where its colour shows the status. */
export function MeetingCard({ meeting, isOfRoom = false, isChosen, onOpen }: MeetingCardProps) {
  const color = meetingStatusColor(meeting)
  const { code, progressStatusMessage: status, meetingResourceId, title } = meeting
  return (
    <article
      className={styles.card}
      data-of-room={isOfRoom || undefined}
      style={{ '--color': color } as CSSProperties}
    >
      <button type="button" aria-current={isChosen || undefined} onClick={() => onOpen()}>
        <span className={styles.head}>
          {isOfRoom ? (
            <span className={styles.status}>{status}</span>
          ) : (
            <>
              <b>{code ?? 'N/A'}</b>
              <MeetingStatusChip meeting={meeting} />
            </>
          )}
        </span>
        <span className={styles.title}>
          {meetingResourceId} - {title ?? 'N/A'}
        </span>
        <span className={styles.times}>
          <Clock size={16} aria-hidden />
          {formatTimeRange(meeting.startTime, meeting.endTime)}
        </span>
      </button>
      {(!isOfRoom || meeting.isEditable) && <MeetingActionsMenu meeting={meeting} />}
    </article>
  )
}

interface MeetingCardProps {
  meeting: Meeting
  isOfRoom?: boolean
  /** Whether the meeting is open beside the list. */
  isChosen?: boolean
  onOpen(): void
}
