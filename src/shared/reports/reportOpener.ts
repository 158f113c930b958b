import type { ReportToOpen } from '../../services/reports/ReportEntry'
import { isTabletLayout } from '../../ui_kit/look/layout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { HomeDashboardController } from '../home/HomeDashboardController'

/**
 * Shows the documents of a report: on the phone as a page, on the tablet in place of the home page's cards. A day
 * without a report, or an application without that page, has nothing to open.
 */
export function reportOpener(given: ReportToOpen) {
  if (!given.report.reportDate || !navigation.has('/report-document')) return undefined
  return () => {
    if (isTabletLayout()) HomeDashboardController.ofSession().reportToggled(given)
    else void navigation.open('/report-document', given)
  }
}
