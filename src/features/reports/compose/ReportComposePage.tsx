import { useDraft } from '../../../state/drafts'
import { useController, useControllerState } from '../../../state/hooks'
import { SessionStore } from '../../../state/Session'
import type { Layout } from '../../../ui_kit/look/layout'
import { useLayout } from '../../../ui_kit/look/useLayout'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useBackStep } from '../../../ui_kit/navigator/useBackStep'
import { useUnsaved } from '../../../ui_kit/navigator/useUnsaved'
import { CheckStep } from './CheckStep'
import { DocumentsStep } from './DocumentsStep'
import { LinesStep } from './LinesStep'
import { RecipientsStep } from './RecipientsStep'
import { ReportComposeController, type ReportStep } from './ReportComposeController'

/** The pages on which assistants report documents to leaders. Going back to an earlier step loses nothing. */
export function ReportComposePage({ close }: ScreenProps<'create_report_document'>) {
  const steps = stepsOf[useLayout()]
  const compose = useController(
    () => new ReportComposeController(SessionStore.current),
    (compose) => compose.candidates.load(),
  )
  const state = useControllerState(compose)
  const { step, lines } = state
  // Tablets don't have the step `lines`. They show the lines beside the documents.
  const shown = steps.includes(step) ? step : 'documents'
  const place = steps.indexOf(shown)
  const openStep = (place: number) => compose.stepOpened(steps[place] ?? 'recipients')

  useDraft('report', lines.length > 0 && state, compose.restored)
  useUnsaved(lines.length > 0)
  // The browser's history needs one entry for each step.
  const goBack = () => openStep(place - 1)
  useBackStep(place > 0, goBack)
  useBackStep(place > 1, goBack)
  useBackStep(place > 2, goBack)

  const Step = views[shown]
  return <Step compose={compose} onContinue={() => openStep(place + 1)} onSent={() => close(true)} />
}

const stepsOf: Readonly<Record<Layout, readonly ReportStep[]>> = {
  phone: ['recipients', 'documents', 'lines', 'check'],
  tablet: ['recipients', 'documents', 'check'],
}

const views = { recipients: RecipientsStep, documents: DocumentsStep, lines: LinesStep, check: CheckStep }

export interface StepProps {
  compose: ReportComposeController
  onContinue(): void
  onSent(): void
}
