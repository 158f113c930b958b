import { formatDate } from '../../../models/dates'
import type { Mission } from '../../../services/missions/MissionDetail'
import { weekdayKeys } from '../../../ui_kit/dates/weekdays'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate } from '../../../ui_kit/texts/LanguageController'

/** Says what is done and what is in progress, as far as this is known. */
export function progressSummaryText(done: string | null, inProgress: string | null) {
  const parts = [
    ['content_finish', done],
    ['content_processing', inProgress],
  ] as const
  const told = parts.filter(([, text]) => text !== null)
  return told.map(([label, text]) => `${translate(label)}: ${text?.trim()}. `).join('') || 'N/A'
}

/** Names one of the reports or instructions of a mission. */
export const entryText = (kind: TextKey, createdDate: Date | null) =>
  `${translate(kind)} ${createdDate ? formatDate('HH:mm dd/MM/yyyy', createdDate) : ''}`

export function describeReportSchedule({ frequenceUpdate, frequenceDetail }: ScheduledMission) {
  const detail = frequenceDetail ?? ''
  switch (frequenceUpdate) {
    case 2:
      return `${translate('report_weekly')} (${translate(weekdayKey(detail))} ${translate('weekly')})`
    case 3:
      return `${translate('report_monthly')} (${translate('date')} ${detail} ${translate('monthly')})`
    case 4:
      return `${translate('report_quarter_year')} (${detail})`
    case 5:
      return `${translate('report_day_detail')} (${detail})`
    default:
      return translate('report_daily')
  }
}

type ScheduledMission = Pick<Mission, 'frequenceUpdate' | 'frequenceDetail'>

/** `day` goes from "1" for Monday to "7" for Sunday. */
const weekdayKey = (day: string) => (/^[1-7]$/.test(day) && weekdayKeys[Number(day) - 1]) || 'monday'
