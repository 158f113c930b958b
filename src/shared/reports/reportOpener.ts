import type { ReportToOpen } from '../../services/reports/ReportEntry'
import { isTabletLayout } from '../../ui_kit/look/layout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { homeDashboard } from '../home/HomeDashboardController'

/**
 * Shows the documents of a report: on the phone as a page, on the tablet in place of the home page's cards. A day
 * without a report has nothing to open.
 */
export function reportOpener(given: ReportToOpen) {
  if (!given.report.reportDate) return undefined
  return () => {
    if (isTabletLayout()) homeDashboard().reportToggled(given)
    else void navigation.open('/report-document', given)
  }
}
