import { Copy } from 'lucide-react'
import { formatDateText } from '../../models/dates'
import { copyToClipboard } from '../../platform/clipboard'
import type { UserCertModel } from '../../services/certificates/UserCaCertificates'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import { translate, useTexts } from '../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../ui_kit/toasts/toasts'
import styles from './CertificateCard.module.css'

/** A certificate of the person; those of the cloud look different. */
export function CertificateCard({ certificate }: { certificate: UserCertModel }) {
  const t = useTexts()
  const { issuedTo, certificateNumber, supplier, isOfCloud } = certificate
  const days = [certificate.validFrom, certificate.validTo]
  return (
    <article className={styles.card} data-cloud={isOfCloud || undefined}>
      <h3>{issuedTo}</h3>
      <dl>
        <dt>{t('series_number')}</dt>
        <dd>
          {certificateNumber}
          <IconButton icon={Copy} label={t('copy_number')} onClick={() => copyNumber(certificateNumber)} />
        </dd>
        <dt>{t('effective_from')}</dt>
        <dd>{days.map((day) => formatDateText('dd/MM/yyyy', day)).join(' - ')}</dd>
        <dt>{t('grant_by')}</dt>
        <dd>{supplier}</dd>
      </dl>
    </article>
  )
}

async function copyNumber(certificateNumber: string) {
  await copyToClipboard(certificateNumber)
  showStatusToast('success', translate('copy_success'))
}
