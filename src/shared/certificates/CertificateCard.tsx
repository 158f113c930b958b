import { formatDateText } from '../../models/dates'
import type { UserCertModel } from '../../services/certificates/UserCaCertificates'
import { CopyButton } from '../../ui_kit/buttons/CopyButton'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './CertificateCard.module.css'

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
          <CopyButton label={t('copy_number')} text={certificateNumber} />
        </dd>
        <dt>{t('effective_from')}</dt>
        <dd>{days.map((day) => formatDateText('dd/MM/yyyy', day)).join(' - ')}</dd>
        <dt>{t('grant_by')}</dt>
        <dd>{supplier}</dd>
      </dl>
    </article>
  )
}
