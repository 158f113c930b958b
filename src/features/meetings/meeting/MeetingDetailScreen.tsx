import { Bell, Contact, MapPin, Mic, NotebookPen, StickyNote, UserRound, Users } from 'lucide-react'
import { type ReactNode, useContext } from 'react'
import { dayOf, formatTimeRange, tryParseDateTime } from '../../../models/dates'
import type { Meeting } from '../../../services/meetings/Meeting'
import { ContactActionButtons } from '../../../shared/contact/ContactActionButtons'
import { PersonPicture } from '../../../shared/people/PersonPicture'
import { useController, useControllerState } from '../../../state/hooks'
import { DetailPage } from '../../../ui_kit/dialogs/DetailPage'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { Place } from '../../../ui_kit/navigator/Place'
import { usePageShown } from '../../../ui_kit/navigator/usePageShown'
import { type Fact, FactList } from '../../../ui_kit/rows/FactList'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { formatDayLabel } from '../formatDayLabel'
import { MeetingActionsMenu } from './MeetingActionsMenu'
import { MeetingDetailController } from './MeetingDetailController'
import styles from './MeetingDetailScreen.module.css'
import { MeetingStatusChip } from './MeetingStatusChip'

/** All details of a meeting. On tablets they also appear beside the list of the person's bookings. */
export function MeetingDetailScreen({ listed, canAct, onCancelled }: MeetingToShow) {
  const meeting = useController(
    () => new MeetingDetailController(listed.id),
    (meeting) => meeting.opened(listed),
  )
  // Reload when people come back. The bank may have refused their change because somebody else was faster.
  usePageShown(() => meeting.opened(listed))
  const { value } = useControllerState(meeting)
  const { isBesideList, layer } = useContext(Place)
  const menu = canAct && value && <MeetingActionsMenu meeting={value} onCancelled={onCancelled} />
  return (
    <DetailPage title={value?.title ?? listed.title ?? ''} button={menu} width="60%" height="80%">
      <div className={styles.content}>
        <LoadedView isPage loaded={meeting}>
          {(meeting) => (
            <>
              <div className={styles.heading}>
                <h2>
                  <span>{meeting.meetingResourceId}</span> - {meeting.title ?? 'N/A'}
                </h2>
                {isBesideList && menu}
              </div>
              <Times meeting={meeting} />
              {meeting.summary !== null && <p>{meeting.summary}</p>}
              <FactList areShort facts={factsOf(meeting, layer?.kind === 'overlay' ? ' ' : '')} />
            </>
          )}
        </LoadedView>
      </div>
    </DetailPage>
  )
}

export interface MeetingToShow {
  /** The meeting as the list shows it. */
  readonly listed: Meeting
  /** Whether the list offers actions for the meeting. */
  readonly canAct: boolean
  onCancelled?(): void
}

function Times({ meeting }: { meeting: Meeting }) {
  const t = useTexts()
  const { startTime, endTime, recurrence } = meeting
  const end = tryParseDateTime(endTime)
  return (
    <>
      <p className={styles.times}>
        {[formatTimeRange(startTime, endTime), end && formatDayLabel(dayOf(end))].filter(Boolean).join(' · ')}{' '}
        <MeetingStatusChip meeting={meeting} />
      </p>
      <p className={styles.repetition}>
        <Bell size={16} aria-hidden />
        {t(repetitions[recurrence] ?? 'not_repeat')}
      </p>
    </>
  )
}

const repetitions: Readonly<Record<number, TextKey>> = {
  2: 'repeat_weekly',
  3: 'repeat_monthly',
  4: 'repeat_every_year',
}

function factsOf(meeting: Meeting, endOfSubject: string): readonly Fact[] {
  const { meetingResource: room } = meeting
  return [
    {
      label: 'meeting_room',
      icon: MapPin,
      value: (
        <>
          <span className={styles.code}>{room?.code}</span> - {room?.name}
        </>
      ),
    },
    {
      label: 'number',
      icon: Users,
      value: `${meeting.sumParticipants} ${translate('participants')}`,
    },
    { label: 'visitor_resent', icon: UserRound, value: translate(meeting.isVisitorPresent ? 'yes' : 'no') },
    { label: 'president', icon: Mic, value: <President meeting={meeting} endOfSubject={endOfSubject} /> },
    { label: 'preparer', icon: Contact, value: orNothing(meeting.contact) },
    { label: 'prepare', icon: NotebookPen, value: orNothing(meeting.preMeetingTask) },
    { label: 'note', icon: StickyNote, value: orNothing(meeting.note) },
  ]
}

const orNothing = (text: string | null): ReactNode => text ?? <span className={styles.code}>N/A</span>

function President({ meeting, endOfSubject }: { meeting: Meeting; endOfSubject: string }) {
  const t = useTexts()
  const { president, title } = meeting
  return (
    <div className={styles.person}>
      <PersonPicture person={{ sex: president?.gender ?? 1 }} size={40} />
      <div>
        {president?.fullName}
        <small>{president?.email}</small>
        <ContactActionButtons
          phone={president?.mobilePhone ?? ''}
          email={president?.email ?? ''}
          subject={`${t('about_meeting')} "${title ?? ''}"${endOfSubject}`}
        />
      </div>
    </div>
  )
}
