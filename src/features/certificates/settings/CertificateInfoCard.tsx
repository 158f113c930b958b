import { formatDateText } from '../../../models/dates'
import type { UserCertModel } from '../../../services/certificates/UserCaCertificates'
import { CopyButton } from '../../../ui_kit/buttons/CopyButton'
import { askConfirmation } from '../../../ui_kit/dialogs/ConfirmDialog'
import { DialogTitleBar } from '../../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../../ui_kit/dialogs/PopupDialog'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { FactList } from '../../../ui_kit/rows/FactList'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { certificateKind } from '../keys/ChoiceDialog'
import styles from './InfoCard.module.css'

export const showCertificate = (certificate: UserCertModel) =>
  navigation.show(() => (
    <PopupDialog>
      <DialogTitleBar title={translate('certificate_info')} />
      <div className={styles.shown}>
        <CertificateInfoCard certificate={certificate} />
      </div>
    </PopupDialog>
  ))

export function CertificateInfoCard({
  certificate,
  isOfIntrust = false,
  onMakeDefault,
  children,
}: CardProps) {
  const t = useTexts()
  const { issuedTo, certificateNumber, validFrom, validTo, simType, supplier, isDefault } = certificate
  const choose = async () => {
    const isSure = await askConfirmation({
      title: translate('notify_lable'),
      message: translate('notify_change_cer_default'),
      cancelLabel: translate('no'),
      confirmLabel: translate('yes'),
    })
    if (isSure) onMakeDefault?.()
  }
  return (
    <article className={styles.card}>
      <header>
        <h3>{issuedTo}</h3>
        {isDefault && <span className={styles.badge}>{t('default_badge')}</span>}
      </header>
      <FactList
        areShort
        facts={[
          {
            label: 'series_number',
            value: (
              <span className={styles.number}>
                {certificateNumber}
                <CopyButton label={t('copy_number')} text={certificateNumber} />
              </span>
            ),
          },
          {
            label: 'effective_from',
            value: [validFrom, validTo].map((day) => formatDateText('dd/MM/yyyy', day)).join(' - '),
          },
          { label: 'grant_by', value: isOfIntrust ? simType : supplier },
          { label: 'device_name', value: certificate.deviceName ?? 'N/A', when: isOfIntrust },
          { label: 'intrust_ca_type', value: certificateKind(certificate.caType), when: isOfIntrust },
        ]}
      />
      {!isOfIntrust && (
        <footer>
          <span className={styles.authority}>{simType}</span>
          {onMakeDefault && !isDefault && (
            <button type="button" onClick={choose}>
              {t('select_default')}
            </button>
          )}
        </footer>
      )}
      {children}
    </article>
  )
}

interface CardProps {
  certificate: UserCertModel
  isOfIntrust?: boolean
  /** Missing if the certificate can't become the default one. */
  onMakeDefault?: () => unknown
  children?: React.ReactNode
}
