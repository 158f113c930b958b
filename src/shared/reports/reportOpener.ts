import type { ReportToOpen } from '../../services/reports/ReportEntry'
import { isTabletLayout } from '../../ui_kit/look/layout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { homeDashboard } from '../home/HomeDashboardController'

/**
 * Returns a function that shows the documents of a report: as a page on phones, in place of the home page's cards on
 * tablets. Undefined for a day without a report.
 */
export function reportOpener(given: ReportToOpen) {
  if (!given.report.reportDate) return undefined
  return () => {
    if (isTabletLayout()) homeDashboard().reportToggled(given)
    else void navigation.open('/report-document', given)
  }
}
