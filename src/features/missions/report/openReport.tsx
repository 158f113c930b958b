import { MissionStatusTab } from '../../../services/missions/MissionStatusTab'
import type { ProgressEntry } from '../../../services/missions/ProgressEntry'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate } from '../../../ui_kit/texts/LanguageController'
import type { MissionDetailController } from '../detail/MissionDetailController'
import { ReportForm } from './ReportForm'
import { type ReportStatus, reportKinds } from './reportKinds'

/** Opens the form for a new report. For tables of actions: `run: reportProgress(MissionStatusTab.processing)`. */
export const reportProgress = (status: ReportStatus) => (mission: MissionDetailController) =>
  openForm(mission, status)

export async function correctReport(mission: MissionDetailController, reportId: number) {
  const entry = await lookUp(() => mission.missions.getProgressDetail(reportId), translate('error_data'))
  if (!entry || mission.ending.aborted) return
  const { processing } = MissionStatusTab
  const status = entry.status ?? processing
  const isKnown = status in reportKinds
  await openForm(mission, isKnown ? (status as ReportStatus) : processing, { reportId, entry })
}

const openForm = (
  mission: MissionDetailController,
  status: ReportStatus,
  corrected?: { readonly reportId: number; readonly entry: ProgressEntry },
) =>
  navigation.show(
    (close) => <ReportForm mission={mission} status={status} corrected={corrected} onDone={close} />,
    { leaveBy: 'back' },
  )
