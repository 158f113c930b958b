import {
  BadgeCheck,
  ClipboardCheck,
  type LucideIcon,
  MessageCircleQuestionMark,
  MessageSquareText,
  Paperclip,
  Signature,
} from 'lucide-react'
import { groupStepsByParallelLevel } from '../../services/documents/groupStepsByParallelLevel'
import type { DigitalSignInfoModel, SignInfoModel } from '../../services/sign/SignInfoModel'
import { FirstFiles } from '../../shared/documents/FirstFiles'
import { LoadedSection } from '../../shared/documents/LoadedSection'
import { StepEntries } from '../../shared/documents/StepEntries'
import { showFileSections } from '../../shared/files/FileSectionsPanel'
import { useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { useLayout } from '../../ui_kit/look/useLayout'
import type { TextKey } from '../../ui_kit/texts/keys'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { commentsTitle, filesOf } from './rules'
import type { SignDetailController } from './SignDetailController'
import { ConfirmationCard, TextStepCard } from './TextStepCard'

/** The files of a text, and what people have done and said about it. */
export function TextSections({ text }: { text: SignDetailController }) {
  const isPhone = useLayout() === 'phone'
  const { value: detail } = useControllerState(text.detail)
  const { value: signInfo } = useControllerState(text.signInfo)
  const { user, roleLevel, orgRoles } = SessionStore.current
  const reader = { id: user.employeeId, role: roleLevel, hasLeaders: orgRoles.hasFlagAndList }
  return (
    <>
      <Files text={text} />
      {signInfo && (
        <Steps
          text={text}
          icon={MessageSquareText}
          title={commentsTitle(signInfo, reader)}
          groupsOf={({ assistantComment }) => alone(assistantComment)}
          isNumbered={isPhone}
        />
      )}
      {detail && <Confirmations text={text} />}
      {/* Until the steps have come, it stands for all of them. */}
      <Steps
        text={text}
        icon={Signature}
        title={isPhone ? 'sign_title' : 'approve_sign'}
        groupsOf={({ approvalSign }) => groupStepsByParallelLevel(approvalSign)}
      />
      {signInfo && (
        <Steps
          text={text}
          icon={ClipboardCheck}
          title="review_and_flashes_modality"
          groupsOf={({ approval, flashesSign }) => alone([...approval, ...flashesSign])}
        />
      )}
      {signInfo && (
        <Steps
          text={text}
          icon={MessageCircleQuestionMark}
          title="ask_opinion"
          groupsOf={({ opinionSign }) => alone(opinionSign)}
          areQuestions
        />
      )}
    </>
  )
}

const alone = (steps: readonly DigitalSignInfoModel[]) => steps.map((step) => [step])

function Steps({ text, icon, title, groupsOf, isNumbered = true, areQuestions }: StepsProps) {
  const t = useTexts()
  return (
    <LoadedSection
      icon={icon}
      title={t(title)}
      contentKey={text.opened.textId}
      loaded={text.signInfo}
      countOf={(signInfo) => groupsOf(signInfo).flat().length}
    >
      {(signInfo) => (
        <StepEntries groups={groupsOf(signInfo)} numberOf={isNumbered ? undefined : () => null}>
          {(step) => <TextStepCard text={text} step={step} isQuestion={areQuestions} />}
        </StepEntries>
      )}
    </LoadedSection>
  )
}

interface StepsProps {
  text: SignDetailController
  icon: LucideIcon
  title: TextKey
  /** Those together that are worked on side by side. */
  groupsOf(signInfo: SignInfoModel): readonly (readonly DigitalSignInfoModel[])[]
  isNumbered?: boolean
  areQuestions?: boolean
}

function Files({ text }: { text: SignDetailController }) {
  const t = useTexts()
  return (
    <LoadedSection
      icon={Paperclip}
      title={t('file_attach')}
      contentKey={text.opened.textId}
      loaded={text.files}
      countOf={(attachments) => filesOf(attachments).length}
    >
      {(attachments) => (
        <FirstFiles
          files={filesOf(attachments)}
          onOpen={(file) => text.openFile(file)}
          onViewAll={() =>
            showFileSections({
              attachments,
              count: filesOf(attachments).length,
              open: (file) => text.openFile(file),
            })
          }
        />
      )}
    </LoadedSection>
  )
}

function Confirmations({ text }: { text: SignDetailController }) {
  const t = useTexts()
  return (
    <LoadedSection
      icon={BadgeCheck}
      title={t('list_user_confirm_vbnb')}
      contentKey={text.opened.textId}
      loaded={text.detail}
      countOf={({ opinionApprovals }) => opinionApprovals.length}
    >
      {({ opinionApprovals }) => (
        <StepEntries groups={opinionApprovals.map((approval) => [approval])}>
          {(approval) => <ConfirmationCard approval={approval} />}
        </StepEntries>
      )}
    </LoadedSection>
  )
}
