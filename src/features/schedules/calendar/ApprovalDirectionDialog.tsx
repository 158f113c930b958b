import { addDays } from 'date-fns'
import { useState } from 'react'
import { formatDate } from '../../../models/dates'
import { equal } from '../../../models/equality'
import { sameWords } from '../../../models/sameWords'
import type { VacationWorkComment } from '../../../services/schedules/VacationWork'
import { isBlank } from '../../../shared/forms/faults'
import { useDraft } from '../../../state/drafts'
import { SessionStore } from '../../../state/Session'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../../ui_kit/fields/LabeledField'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'
import { draftOf } from './draft'
import { groupEntriesByEmployee, type VacationWorkGroup } from './rules'
import type { VacationWeekController } from './VacationWeekController'

/**
 * Approves the week on the screen, with a direction for it. When somebody has changed that week it makes room for another look,
 * and gives the words that were typed: they begin the next try.
 */
export const openApprovalDirection = (calendar: VacationWeekController, begun: string) =>
  navigation.show<string>(
    (close) => <ApprovalDirectionDialog calendar={calendar} begun={begun} onClose={close} />,
    { leaveBy: 'back' },
  )

function ApprovalDirectionDialog({ calendar, begun, onClose }: ApprovalDirectionDialogProps) {
  const t = useTexts()
  // What comes anew behind the dialog nobody has read.
  const [{ keyword, groups }] = useState(calendar.week.state.value ?? { keyword: '', groups: [] })
  const [content, setContent] = useState(begun)
  useDraft(`week ${nameOf(calendar.monday)}`, content, setContent)
  const [isConfirmed, setConfirmed] = useState(false)
  const approve = async () => {
    setConfirmed(true)
    // Blanks are marked as missing, but may go out.
    if (content === '') return showErrorToast(`${t('content')} ${t('not_empty')}`)
    const { monday, vacations } = calendar
    const entries = await lookUp(() => vacations.search(monday, keyword), t('error_data'))
    if (!entries) return
    if (!equal(planOf(groupEntriesByEmployee(entries)), planOf(groups))) {
      showErrorToast(`${t('changed_meanwhile')}\n${nameOf(monday)}`)
      void calendar.weekRequested()
      return onClose(content)
    }
    if (await sendDirection(calendar, content)) onClose()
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
  begun: string
  onClose(begun?: string): void
}

const maxLength = 2000

/** What is approved of it, in any order. Whether it is new is no news. */
const planOf = (groups: readonly VacationWorkGroup[]) =>
  new Set(groups.flatMap(({ entries }) => entries.map(draftOf)))

const nameOf = (monday: Date) =>
  [monday, addDays(monday, 6)].map((day) => formatDate('dd/MM', day)).join(' - ')

function sendDirection(calendar: VacationWeekController, content: string) {
  const { monday, vacations } = calendar
  const { employeeId } = SessionStore.current.user
  const isSame = ({ userDTO, commentContent }: VacationWorkComment) =>
    userDTO?.employeeId === employeeId && sameWords(commentContent, content)
  return calendar.changeRequested([monday, content], () => vacations.comment(monday, content), {
    success: translate('create_leading_success'),
    failure: serviceWordsOr('create_leading_failed'),
    count: async (signal) => (await vacations.listComments(monday, signal)).filter(isSame).length,
    about: `${nameOf(monday)}: ${content}`,
  })
}
