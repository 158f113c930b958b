import { CalendarX2 } from 'lucide-react'
import { askConfirmation } from '../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../ui_kit/dialogs/PictureMessage'
import { translate } from '../../ui_kit/texts/LanguageController'

/**
 * Asks whether to change or cancel a booked meeting. If the meeting is open in a form, people already see its name
 * there. Otherwise pass the `name`.
 */
export function askAboutMeeting(change: keyof typeof words, name?: string) {
  const { title, message, confirmLabel } = words[change]
  return askConfirmation({
    title: translate(title),
    message: (
      <PictureMessage icon={CalendarX2}>
        {translate(message)}
        {name && <b>{name}</b>}
      </PictureMessage>
    ),
    cancelLabel: translate('escape'),
    confirmLabel: translate(confirmLabel),
  })
}

const words = {
  update: { title: 'update_schedule', message: 'confirm_update_title', confirmLabel: 'update' },
  cancel: {
    title: 'cancel_schedule',
    message: 'confirm_cancel_title',
    confirmLabel: 'cancel_schedule_meeting',
  },
} as const
