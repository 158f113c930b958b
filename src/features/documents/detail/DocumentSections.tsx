import { ClipboardCheck, type LucideIcon, MessageSquareText, Paperclip, Signature } from 'lucide-react'
import { UserRoles } from '../../../models/enumerations'
import { groupStepsByParallelLevel } from '../../../services/documents/groupStepsByParallelLevel'
import type { DocumentDetailInfoModel, ProcessingStep } from '../../../services/documents/ProcessingStep'
import { FirstFiles } from '../../../shared/documents/FirstFiles'
import { LoadedSection } from '../../../shared/documents/LoadedSection'
import { ProcessingStepCard } from '../../../shared/documents/ProcessingStepCard'
import { StepEntries } from '../../../shared/documents/StepEntries'
import { showFileSections } from '../../../shared/files/FileSectionsPanel'
import { SessionStore } from '../../../state/Session'
import type { Layout } from '../../../ui_kit/look/layout'
import { useLayout } from '../../../ui_kit/look/useLayout'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { DocumentDetailLoader } from './DocumentDetailLoader'
import { filesOf } from './rules'

/** The files of a document, and who has worked on it. */
export function DocumentSections({ loader }: { loader: DocumentDetailLoader }) {
  const t = useTexts()
  const layout = useLayout()
  const { documentId } = loader.document
  return (
    <>
      <LoadedSection
        icon={Paperclip}
        title={t('file_attach')}
        contentKey={documentId}
        loaded={loader.files}
        countOf={(attachments) => filesOf(attachments).length}
        staysEmpty={layout === 'phone'}
      >
        {(attachments) => (
          <FirstFiles
            files={filesOf(attachments)}
            onOpen={(file) => loader.openFile(file)}
            onViewAll={() =>
              showFileSections({
                attachments,
                count: filesOf(attachments).length,
                isIncoming: true,
                open: (file) => loader.openFile(file),
              })
            }
          />
        )}
      </LoadedSection>
      {stepSections.map(({ key, icon, title, groupsOf, numberOf }) => (
        <LoadedSection
          key={key}
          icon={icon}
          title={t(title(layout))}
          contentKey={documentId}
          loaded={loader.history}
          countOf={(history) => groupsOf(history).flat().length}
        >
          {(history) => (
            <StepEntries groups={groupsOf(history)} numberOf={numberOf}>
              {(step) => <ProcessingStepCard step={step} onOpenFile={(file) => loader.openFile(file)} />}
            </StepEntries>
          )}
        </LoadedSection>
      ))}
    </>
  )
}

const alone = (steps: readonly ProcessingStep[]) => steps.map((step) => [step])

const stepSections: readonly StepSection[] = [
  {
    key: 'opinions',
    icon: MessageSquareText,
    title: (layout) =>
      layout === 'phone' && SessionStore.current.roleLevel === UserRoles.tl
        ? 'title_opinion_assistant'
        : 'title_opinion',
    groupsOf: ({ assistantComment }) => alone(assistantComment),
    // Opinions come in no order.
    numberOf: () => 0,
  },
  {
    key: 'approvals',
    icon: Signature,
    title: () => 'approve_sign',
    groupsOf: ({ approvalSign }) => groupStepsByParallelLevel(approvalSign),
  },
  {
    key: 'reviews',
    icon: ClipboardCheck,
    title: () => (SessionStore.current.isVtManager ? 'review_and_flashes' : 'review_and_flashes_modality'),
    groupsOf: ({ approval, flashesSign }) => alone([...approval, ...flashesSign]),
  },
]

interface StepSection {
  readonly key: string
  readonly icon: LucideIcon
  readonly title: (layout: Layout) => TextKey
  /** Its steps, those together that are worked on side by side. */
  readonly groupsOf: (history: DocumentDetailInfoModel) => readonly (readonly ProcessingStep[])[]
  readonly numberOf?: (index: number) => number
}
