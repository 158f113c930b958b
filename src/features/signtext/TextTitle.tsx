import { Star } from 'lucide-react'
import { urgencyOf } from '../../services/documents/urgency'
import { SignList, SignPart } from '../../services/sign/SignList'
import { TitleLine } from '../../shared/documents/TitleLine'
import { UrgencyTag } from '../../shared/documents/UrgencyTag'
import { SessionStore } from '../../state/Session'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { ShownText } from './rules'
import type { SignDetailController } from './SignDetailController'

/** Shows the number and title of a text. Assistants can mark the text as important for their leader. */
export function TextTitle({ text, shown, showsUrgency }: TextTitleProps) {
  const t = useTexts()
  const { detail, type, subType } = shown
  const { textId, title, priorityId, importantMark } = detail
  const canMark =
    type === SignList.review &&
    subType !== SignPart.comingSoon &&
    !text.opened.readOnly &&
    SessionStore.current.orgRoles.hasFlagAndList
  return (
    <TitleLine id={textId} title={title}>
      {showsUrgency && urgencyOf(priorityId) === 'express' && <UrgencyTag priorityId={priorityId} />}
      {canMark && (
        <IconButton
          icon={Star}
          label={t('important')}
          aria-pressed={importantMark === 1}
          onClick={() => text.importanceToggled()}
        />
      )}
    </TitleLine>
  )
}

interface TextTitleProps {
  text: SignDetailController
  shown: ShownText
  showsUrgency?: boolean
}
