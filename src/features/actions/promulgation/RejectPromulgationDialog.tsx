import { TriangleAlert } from 'lucide-react'
import { useState } from 'react'
import { PromulgationRepository } from '../../../services/documents/PromulgationRepository'
import { send } from '../../../ui_kit/busy/send'
import { PictureMessage } from '../../../ui_kit/dialogs/PictureMessage'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../../ui_kit/fields/LabeledField'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useBackStep } from '../../../ui_kit/navigator/useBackStep'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'

/** Sends a signed text back to its author: first the reason, then the question whether the person is sure. */
export function RejectPromulgationDialog({ args, close }: ScreenProps<'RejectPromulgationDialog'>) {
  const t = useTexts()
  const [reason, setReason] = useState('')
  const [hasError, setError] = useState(false)
  const [isAsking, setAsking] = useState(false)

  useBackStep(isAsking, () => setAsking(false))

  const accept = async () => {
    const isMissing = reason.trim() === ''
    setError(isMissing)
    if (isMissing) return showErrorToast(t('reject_reason_not_empty'))
    if (!isAsking) return setAsking(true)
    const isSent = await send(() => new PromulgationRepository().rejectPromulgate(args.textId, reason), {
      success: t('reject_promulgate_success'),
      failure: t('reject_promulgate_fail'),
    })
    if (isSent) close(true)
  }

  return (
    <FormDialog
      title={t('reject_promulgate')}
      isChanged={reason !== ''}
      cancelLabel={t(isAsking ? 'come_back' : 'cancel')}
      confirmLabel={t('accept')}
      onCancel={isAsking ? () => setAsking(false) : undefined}
      onConfirm={accept}
    >
      {isAsking ? (
        <PictureMessage icon={TriangleAlert}>{t('reject_promulgate_message')}</PictureMessage>
      ) : (
        <LabeledField label={t('reject_reason')} isRequired trailing={`${reason.length}/${limit}`}>
          <AppTextField
            hint={t('reject_reason')}
            lines={6}
            maxLength={limit}
            value={reason}
            hasError={hasError}
            onChange={setReason}
          />
        </LabeledField>
      )}
    </FormDialog>
  )
}

const limit = 2000
