import { PenLine } from 'lucide-react'
import type { ReactNode } from 'react'
import { SessionStore } from '../../state/Session'
import { askConfirmation } from '../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../ui_kit/dialogs/PictureMessage'
import { translate } from '../../ui_kit/texts/LanguageController'

/** Asks people to confirm that they want to sign many texts. `limit` is how many the bank accepts at once. */
export const askToSign = ({ title, question, limit }: SigningQuestion) =>
  askConfirmation({
    title,
    message: (
      <PictureMessage icon={PenLine}>
        <span>{question}</span>
        <span>
          <strong>{translate('careful')}:</strong> {warning(limit)}
        </span>
      </PictureMessage>
    ),
    cancelLabel: translate('cancels'),
    confirmLabel: translate('accept'),
  })

interface SigningQuestion {
  title: string
  question: ReactNode
  limit: number | null
}

const warning = (limit: number | null) =>
  SessionStore.current.approvalBatchSize === null
    ? translate('warning_sign_all_1')
    : translate('warning_sign_all_2').replace('%s', `${limit}`)
