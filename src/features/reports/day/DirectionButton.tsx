import { useControllerState } from '../../../state/hooks'
import { SessionStore } from '../../../state/Session'
import { PrimaryButton } from '../../../ui_kit/buttons/PrimaryButton'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { DirectionDialog } from './DirectionDialog'
import { DirectionsSheet } from './DirectionsSheet'
import { isOwnReport, type ReportCountsController } from './ReportCountsController'

/** The leader can write directions here, everybody else can read them. */
export function DirectionButton({ counts, reportTitle }: DirectionButtonProps) {
  const t = useTexts()
  const state = useControllerState(counts)
  const reportId = state.leader?.reportId
  if (!reportId) return null
  const isOwn = isOwnReport(state, SessionStore.current)
  const open = () =>
    navigation.show((close) =>
      isOwn ? (
        <DirectionDialog reportId={reportId} reportTitle={reportTitle} onSent={close} />
      ) : (
        <DirectionsSheet reportId={reportId} />
      ),
    )
  return (
    <DialogFooter>
      <PrimaryButton onClick={open}>{t(isOwn ? 'leading' : 'show_leading')}</PrimaryButton>
    </DialogFooter>
  )
}

interface DirectionButtonProps {
  counts: ReportCountsController
  reportTitle: string
}
