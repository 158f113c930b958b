import type { Meeting } from '../../../services/meetings/Meeting'
import { StatusChip } from '../../../ui_kit/rows/StatusChip'
import { meetingStatusColor } from '../rules'

export const MeetingStatusChip = ({ meeting }: { meeting: Meeting }) => (
  <StatusChip text={meeting.progressStatusMessage || 'N/A'} color={meetingStatusColor(meeting)} />
)
