import { FormFields } from '../../../shared/forms/FormFields'
import type { FormRow } from '../../../shared/forms/FormRow'
import { useControllerState } from '../../../state/hooks'
import { PrimaryButton } from '../../../ui_kit/buttons/PrimaryButton'
import { askConfirmation } from '../../../ui_kit/dialogs/ConfirmDialog'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { FormBody } from '../../../ui_kit/forms/FormBody'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { idPaperTypes } from '../idPaperTypes'
import type { EnrolmentCaptureController } from './EnrolmentCaptureController'
import styles from './RegistrationForm.module.css'
import { dayLimits, type Registration } from './registration'

/** Shows what was read from the paper. People can correct and complete it. */
export function RegistrationForm({ enrolment, onDone }: RegistrationFormProps) {
  const t = useTexts()
  const { form, isForIntrust } = enrolment
  const { values, faults } = useControllerState(form)
  const retake = async () => {
    if (await askTo('confirm_recapture')) enrolment.backToPictures()
  }
  const register = async () => {
    if (!form.checked() || !(await askTo('confirm_register_certificate'))) return
    if (await enrolment.registerRequested()) onDone()
  }
  return (
    <>
      <FormBody>
        <h2 className={styles.title}>{t('input_info_cert')}</h2>
        <FormFields
          rows={rowsFor(isForIntrust, retake)}
          values={values}
          faults={faults}
          onChange={form.changed}
        />
      </FormBody>
      <DialogFooter>
        <PrimaryButton onClick={register}>{t('register_certificate')}</PrimaryButton>
      </DialogFooter>
    </>
  )
}

interface RegistrationFormProps {
  enrolment: EnrolmentCaptureController
  onDone(): void
}

const askTo = (message: 'confirm_recapture' | 'confirm_register_certificate') =>
  askConfirmation({
    title: translate('confirm'),
    message: translate(message),
    cancelLabel: translate('escape'),
    confirmLabel: translate('accept'),
  })

function rowsFor(isForIntrust: boolean, onRetake: () => void): readonly FormRow<Registration>[] {
  const { yesterday, today, tomorrow } = dayLimits()
  return [
    {
      label: 'label_identify_input',
      kind: 'own',
      key: 'personalId',
      draw: ({ values }) => <PaperNumber number={values.personalId} onRetake={onRetake} />,
    },
    {
      label: 'paper_type',
      kind: 'list',
      key: 'idPaperType',
      options: idPaperTypes.map(({ code }) => ({ id: code, label: code })),
      required: true,
    },
    {
      label: 'date_valid',
      kind: 'day',
      key: 'issueDate',
      hint: 'choose',
      latestDate: yesterday,
      required: true,
    },
    {
      label: 'date_expire',
      kind: 'day',
      key: 'expiryDate',
      hint: 'choose',
      earliestDate: tomorrow,
      required: true,
    },
    {
      label: 'birth_day',
      kind: 'day',
      key: 'birthDate',
      hint: 'choose',
      earliestDate: new Date(1900, 0),
      latestDate: today,
      required: true,
    },
    {
      label: 'full_name',
      kind: 'own',
      key: 'name',
      required: true,
      draw: ({ values, hasError, onChange }) => (
        // CSS shows the name in capitals, because changing the text while people type would disturb the keyboard.
        <div className={styles.name}>
          <AppTextField
            hint={translate('hint_name_input')}
            value={values.name}
            maxLength={50}
            hasError={hasError}
            clean={(text) => text.replace(/\d/g, '')}
            onChange={(name) => onChange({ name })}
          />
        </div>
      ),
    },
    {
      label: 'address',
      kind: 'text',
      key: 'address',
      hint: 'hint_address_input',
      maxLength: 100,
      required: true,
    },
    {
      label: 'nationality',
      kind: 'own',
      draw: () => <AppTextField hint="" value="Việt Nam" disabled onChange={() => {}} />,
    },
    {
      label: 'phone_number',
      kind: 'phone',
      key: 'phone',
      hint: 'hint_phone_input',
      maxLength: 12,
      required: isForIntrust,
    },
    { label: 'email', kind: 'email', key: 'email', hint: 'hint_email_input', required: isForIntrust },
  ]
}

function PaperNumber({ number, onRetake }: { number: string; onRetake(): void }) {
  const t = useTexts()
  return (
    <>
      <div className={styles.number}>
        <AppTextField hint="" value={number} disabled onChange={() => {}} />
        <PrimaryButton look="tinted" onClick={() => onRetake()}>
          {t('re_capture')}
        </PrimaryButton>
      </div>
      <p className={styles.note}>{t('waring_identify_input')}</p>
    </>
  )
}
