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
import type { VacationWeek, VacationWeekController } from './VacationWeekController'

/**
 * Lets a leader approve the week `read` with a comment. If somebody has changed this week since it was loaded, the
 * dialog closes, so that the leader can read the week again. It then returns the typed text for the next attempt.
 */
export const openApprovalDirection = (calendar: VacationWeekController, read: VacationWeek, typed: string) =>
  navigation.show<string>(
    (close) => <ApprovalDirectionDialog calendar={calendar} read={read} typed={typed} onClose={close} />,
    { leaveBy: 'back' },
  )

function ApprovalDirectionDialog({ calendar, read, typed, onClose }: ApprovalDirectionDialogProps) {
  const t = useTexts()
  const [content, setContent] = useState(typed)
  useDraft(`week ${nameOf(calendar.monday)}`, content, setContent)
  const [isConfirmed, setConfirmed] = useState(false)
  const approve = async () => {
    setConfirmed(true)
    // Only an empty text is refused. Spaces alone are marked as missing, but can be sent.
    if (content === '') return showErrorToast(`${t('content')} ${t('not_empty')}`)
    const { monday, vacations } = calendar
    const entries = await lookUp(() => vacations.search(monday, read.keyword), t('error_data'))
    if (!entries) return
    if (!equal(planOf(groupEntriesByEmployee(entries)), planOf(read.groups))) {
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
  read: VacationWeek
  typed: string
  onClose(typed?: string): void
}

const maxLength = 2000

/** The plan that people approve: the content of all entries, in any order. Marks such as "new" don't count. */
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
