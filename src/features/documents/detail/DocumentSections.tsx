import { ClipboardCheck, MessageSquareText, Signature } from 'lucide-react'
import { UserRoles } from '../../../models/enumerations'
import { groupStepsByParallelLevel } from '../../../services/documents/groupStepsByParallelLevel'
import type { ProcessingStep } from '../../../services/documents/ProcessingStep'
import { alone, fileSection, stepSection } from '../../../shared/documents/detailSections'
import { ProcessingStepCard } from '../../../shared/documents/ProcessingStepCard'
import { SessionStore } from '../../../state/Session'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { DetailSections } from '../../../ui_kit/sections/DetailSections'
import type { DocumentDetailLoader } from './DocumentDetailLoader'
import { filesOf } from './rules'

export function DocumentSections({ loader }: { loader: DocumentDetailLoader }) {
  const isPhone = useLayout() === 'phone'
  const { roleLevel, isVtManager } = SessionStore.current
  const steps = {
    loaded: loader.history,
    draw: (step: ProcessingStep) => (
      <ProcessingStepCard step={step} onOpenFile={(file) => loader.openFile(file)} />
    ),
  }
  return (
    <DetailSections
      sections={[
        fileSection({
          loaded: loader.files,
          filesOf,
          open: (file) => loader.openFile(file),
          isIncoming: true,
          staysEmpty: isPhone,
        }),
        stepSection({
          ...steps,
          title: isPhone && roleLevel === UserRoles.tl ? 'title_opinion_assistant' : 'title_opinion',
          icon: MessageSquareText,
          groupsOf: ({ assistantComment }) => alone(assistantComment),
          // Opinions have no order. Each has the number 0.
          numberOf: () => 0,
        }),
        stepSection({
          ...steps,
          title: 'approve_sign',
          icon: Signature,
          groupsOf: ({ approvalSign }) => groupStepsByParallelLevel(approvalSign),
        }),
        stepSection({
          ...steps,
          title: isVtManager ? 'review_and_flashes' : 'review_and_flashes_modality',
          icon: ClipboardCheck,
          groupsOf: ({ approval, flashesSign }) => alone([...approval, ...flashesSign]),
        }),
      ]}
    />
  )
}
