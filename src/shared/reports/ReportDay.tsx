import { CalendarDays } from 'lucide-react'
import { bankNow, formatDate, tryParseDateTime } from '../../models/dates'
import { useControllerState } from '../../state/hooks'
import { pickDate } from '../../ui_kit/dates/pickDate'
import { homeDashboard } from '../home/HomeDashboardController'
import styles from './ReportDay.module.css'

export function ReportDay() {
  const dashboard = homeDashboard()
  const { reportDay } = useControllerState(dashboard)
  const { value: report } = useControllerState(dashboard.report)
  const day = reportDay ?? (report && tryParseDateTime(report.reportDate)) ?? bankNow()
  const choose = async () => {
    const chosen = await pickDate({ startDate: day, earliestDate: new Date(1970, 0), latestDate: bankNow() })
    if (chosen) await dashboard.reportDayChosen(chosen)
  }
  return (
    <button type="button" className={styles.day} onClick={choose}>
      {formatDate('dd/MM/yyyy', day)}
      <CalendarDays size={20} aria-hidden />
    </button>
  )
}
