import { Info } from 'lucide-react'
import { envValue } from '../../../platform/configuration'
import { DeviceKeyRepository } from '../../../services/certificates/DeviceKeyRepository'
import { FormController } from '../../../shared/forms/FormController'
import { FormFields } from '../../../shared/forms/FormFields'
import type { FormRow } from '../../../shared/forms/FormRow'
import { type Faults, isBlank } from '../../../shared/forms/faults'
import { useController, useControllerState } from '../../../state/hooks'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { idPaperTypes } from '../idPaperTypes'
import { sendStep } from '../sendStep'
import { describeHere, reachableDevice } from '../thisDevice'
import styles from './activateCertificate.module.css'
import { askForPassword } from './askForPassword'
import { certificateEnrolment } from './enrolments'

/**
 * Requests an Intrust certificate for people whose papers the authority already has. Returns true if that has worked.
 */
export const activateCertificate = async () =>
  (await navigation.show<boolean>((close) => <ActivationForm close={close} />)) ?? false

interface Activation {
  readonly idPaperType: string
  readonly personalId: string
  readonly personalName: string
  readonly phone: string
  readonly email: string
  readonly taxCode: string
}

const rows: readonly FormRow<Activation>[] = [
  {
    label: 'paper_type',
    kind: 'list',
    key: 'idPaperType',
    options: idPaperTypes.map(({ code }) => ({ id: code, label: code })),
    required: true,
  },
  { label: 'cmnd_cccd', kind: 'number', key: 'personalId', hint: 'input_cmnd_cccd', required: true },
  { label: 'full_name', kind: 'text', key: 'personalName', hint: 'hint_name_input', required: true },
  { label: 'phone_number', kind: 'phone', key: 'phone', hint: 'hint_phone_input', required: true },
  { label: 'email', kind: 'email', key: 'email', hint: 'hint_email_input' },
  { label: 'tax_code', kind: 'text', key: 'taxCode', hint: 'tax_code' },
]

const emailPattern = /^[a-zA-Z0-9.!#$%&'*+-/=?^_`{|}~]+@[a-zA-Z0-9-]+\.[a-zA-Z]+/

const faultsOf = ({ personalId, personalName, phone, email }: Activation): Faults<Activation> => ({
  personalId: isBlank(personalId) && 'cmnd_cccd_not_empty',
  personalName: isBlank(personalName) && 'full_name_not_empty',
  phone:
    (isBlank(phone) && 'phone_not_empty') || (!/^\+?\d{9,12}$/.test(phone) && 'phone_format_not_correct'),
  email: email !== '' && !emailPattern.test(email) && 'email_format_not_correct',
})

function ActivationForm({ close }: { close(isDone: boolean): void }) {
  const t = useTexts()
  const form = useController(
    () =>
      new FormController<Activation>(
        {
          idPaperType: 'CCCD',
          personalId: '',
          personalName: '',
          phone: '',
          email: '',
          taxCode: envValue('BANK_TAX_CODE', ''),
        },
        { faultsOf },
      ),
  )
  const { values, faults, isChanged } = useControllerState(form)
  const activate = async () => {
    if (!form.checked() || !(await register(values))) return
    const enrolment = certificateEnrolment('sign/v1.0/intrust-ca/request-certificate-v1')
    const end = await askForPassword(enrolment)
    if (end) close(end === 'done')
  }
  return (
    <FormDialog
      title={t('active_cert_intrust_ca')}
      isChanged={isChanged}
      confirmLabel={t('active_cert_intrust_ca')}
      onConfirm={activate}
    >
      <FormFields rows={rows} values={values} faults={faults} onChange={form.changed} />
      <div className={styles.notes}>
        <strong>
          <Info size={20} aria-hidden />
          {t('careful')}:
        </strong>
        <ul>
          <li>{t('activation_needs_papers')}</li>
          <li>{t('activation_needs_tax_code')}</li>
        </ul>
      </div>
    </FormDialog>
  )
}

async function register({ personalId, personalName, phone, email, taxCode, idPaperType }: Activation) {
  const device = await reachableDevice()
  if (!device) return false
  const request = {
    organizationId: taxCode,
    personalId,
    authorizationEmail: email,
    personalName,
    idPaperType,
    authorizationMobileNo: phone,
    deviceInfo: describeHere(device),
  }
  const { isDone } = await sendStep(() => new DeviceKeyRepository().activateCertificate(request))
  return isDone
}
