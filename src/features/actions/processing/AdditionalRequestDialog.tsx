import { addDays } from 'date-fns'
import { useState } from 'react'
import { formatDate } from '../../../models/dates'
import { TextActionRepository } from '../../../services/sign/TextActionRepository'
import { FactList } from '../../../shared/documents/FactList'
import { send } from '../../../ui_kit/busy/send'
import { CalendarDateField } from '../../../ui_kit/dates/CalendarDateField'
import { pickDate } from '../../../ui_kit/dates/pickDate'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../../ui_kit/fields/LabeledField'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './AdditionalRequestDialog.module.css'

/** Sends a text back to the unit that submitted it, for further papers. */
export function AdditionalRequestDialog({ args, close }: ScreenProps<'AdditionalRequestDialog'>) {
  const t = useTexts()
  const { textId, title, officeSenderNameVof2 } = args
  const [reason, setReason] = useState('')
  const [day, setDay] = useState<Date | null>(null)
  const [isChecked, setChecked] = useState(false)

  const chooseDay = async () => {
    const today = new Date()
    const range = { earliestDate: today, latestDate: addDays(today, 3650) }
    const chosen = await pickDate({ ...range, startDate: day ?? today })
    if (chosen) setDay(chosen)
  }

  const request = async () => {
    setChecked(true)
    if (!reason || !day) return
    const request = { textId, reason, completedDate: formatDate('yyyy-MM-dd', day) }
    const isSent = await send(() => new TextActionRepository().requestAdditional(request), {
      success: t('additional_sign_success'),
      failure: (refusal) => refusal?.message || t('additional_sign_fail'),
    })
    if (isSent) close(true)
  }

  const missing = (value: unknown, text: string) =>
    isChecked &&
    !value && (
      <p className={styles.missing} role="alert">
        {text}
      </p>
    )

  return (
    <FormDialog
      title={t('additional_request')}
      isChanged={reason !== '' || day !== null}
      confirmLabel={t('additional_request')}
      onConfirm={request}
    >
      <FactList
        facts={[
          { label: 'summary_content', value: title },
          { label: 'unit_submit_sign', value: officeSenderNameVof2 },
        ]}
      />
      <div>
        <LabeledField label={t('date_completed')} isRequired>
          <CalendarDateField
            label={t('date_completed')}
            value={day ? formatDate('dd/MM/yyyy', day) : ''}
            placeholder="dd/mm/yyyy"
            hasError={isChecked && !day}
            onTap={chooseDay}
          />
        </LabeledField>
        {missing(day, t('date_completed_not_empty'))}
      </div>
      <div>
        <LabeledField label={t('content_add_request')} isRequired>
          <AppTextField
            hint={t('input_content_request')}
            lines={6}
            maxLength={4000}
            value={reason}
            hasError={isChecked && !reason}
            onChange={setReason}
          />
        </LabeledField>
        {missing(reason, t('content_not_empty'))}
      </div>
    </FormDialog>
  )
}
