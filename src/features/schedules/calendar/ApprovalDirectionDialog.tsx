import { addDays } from 'date-fns'
import { useState } from 'react'
import { formatDate } from '../../../models/dates'
import { sameWords } from '../../../models/sameWords'
import type { VacationWorkComment } from '../../../services/schedules/VacationWork'
import { isBlank } from '../../../shared/forms/faults'
import { SessionStore } from '../../../state/Session'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../../ui_kit/fields/LabeledField'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'
import type { VacationWeekController } from './VacationWeekController'

/** Approves the week on the screen, with a direction for it. */
export const openApprovalDirection = (calendar: VacationWeekController) =>
  navigation.show((close) => <ApprovalDirectionDialog calendar={calendar} onDone={() => close()} />, {
    leaveBy: 'back',
  })

function ApprovalDirectionDialog({ calendar, onDone }: ApprovalDirectionDialogProps) {
  const t = useTexts()
  const [content, setContent] = useState('')
  const [isConfirmed, setConfirmed] = useState(false)
  const approve = async () => {
    setConfirmed(true)
    // Blanks are marked as missing, but may go out.
    if (content === '') return showErrorToast(`${t('content')} ${t('not_empty')}`)
    if ((await calendar.isAsShown()) && (await sendDirection(calendar, content))) onDone()
  }
  return (
    <FormDialog
      title={t('approval_and_leading')}
      isChanged={content !== ''}
      cancelLabel={t('cancel_template')}
      confirmLabel={t('approval')}
      onConfirm={approve}
    >
      <LabeledField label={t('content')} isRequired trailing={`${content.length} / ${maxLength}`}>
        <AppTextField
          autoFocus
          hint={t('content_input')}
          lines={5}
          maxLength={maxLength}
          value={content}
          hasError={isConfirmed && isBlank(content)}
          onChange={setContent}
        />
      </LabeledField>
    </FormDialog>
  )
}

interface ApprovalDirectionDialogProps {
  calendar: VacationWeekController
  onDone(): void
}

const maxLength = 2000

function sendDirection(calendar: VacationWeekController, content: string) {
  const { monday, vacations } = calendar
  const { employeeId } = SessionStore.current.user
  const isSame = ({ userDTO, commentContent }: VacationWorkComment) =>
    userDTO?.employeeId === employeeId && sameWords(commentContent, content)
  const week = [monday, addDays(monday, 6)].map((day) => formatDate('dd/MM', day)).join(' - ')
  return calendar.changeRequested([monday, content], () => vacations.comment(monday, content), {
    success: translate('create_leading_success'),
    failure: serviceWordsOr('create_leading_failed'),
    count: async (signal) => (await vacations.listComments(monday, signal)).filter(isSame).length,
    about: `${week}: ${content}`,
  })
}
