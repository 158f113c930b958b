import {
  BadgeCheck,
  ClipboardCheck,
  MessageCircleQuestionMark,
  MessageSquareText,
  Signature,
} from 'lucide-react'
import { groupStepsByParallelLevel } from '../../services/documents/groupStepsByParallelLevel'
import type { DigitalSignInfoModel } from '../../services/sign/SignInfoModel'
import { alone, fileSection, stepSection } from '../../shared/documents/detailSections'
import { filesOf } from '../../shared/signtext/filesOf'
import { useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { useLayout } from '../../ui_kit/look/useLayout'
import { DetailSections } from '../../ui_kit/sections/DetailSections'
import { commentsTitle } from './rules'
import type { SignDetailController } from './SignDetailController'
import { ConfirmationCard, TextStepCard } from './TextStepCard'

export function TextSections({ text }: { text: SignDetailController }) {
  const isPhone = useLayout() === 'phone'
  const { value: detail } = useControllerState(text.detail)
  const { value: signInfo } = useControllerState(text.signInfo)
  const { user, roleLevel, orgRoles } = SessionStore.current
  const reader = { id: user.employeeId, role: roleLevel, hasLeaders: orgRoles.hasFlagAndList }
  const hasSteps = signInfo !== null
  const steps = {
    loaded: text.signInfo,
    draw: (step: DigitalSignInfoModel) => <TextStepCard text={text} step={step} />,
  }
  return (
    <DetailSections
      sections={[
        fileSection({ loaded: text.files, filesOf, open: (file) => text.openFile(file) }),
        stepSection({
          ...steps,
          title: hasSteps ? commentsTitle(signInfo, reader) : 'management_comment',
          icon: MessageSquareText,
          when: hasSteps,
          groupsOf: ({ assistantComment }) => alone(assistantComment),
          numberOf: isPhone ? undefined : () => null,
        }),
        stepSection({
          loaded: text.detail,
          title: 'list_user_confirm_vbnb',
          icon: BadgeCheck,
          when: detail !== null,
          groupsOf: ({ opinionApprovals }) => alone(opinionApprovals),
          draw: (approval) => <ConfirmationCard approval={approval} />,
        }),
        // The steps have several sections. Until the steps have loaded, only this section is visible.
        stepSection({
          ...steps,
          title: isPhone ? 'sign_title' : 'approve_sign',
          icon: Signature,
          groupsOf: ({ approvalSign }) => groupStepsByParallelLevel(approvalSign),
        }),
        stepSection({
          ...steps,
          title: 'review_and_flashes_modality',
          icon: ClipboardCheck,
          when: hasSteps,
          groupsOf: ({ approval, flashesSign }) => alone([...approval, ...flashesSign]),
        }),
        stepSection({
          ...steps,
          title: 'ask_opinion',
          icon: MessageCircleQuestionMark,
          // On tablets, a text that is only open for reading shows no questions.
          when: hasSteps && (isPhone || !text.opened.readOnly),
          groupsOf: ({ opinionSign }) => alone(opinionSign),
          draw: (step) => <TextStepCard text={text} step={step} isQuestion />,
        }),
      ]}
    />
  )
}
