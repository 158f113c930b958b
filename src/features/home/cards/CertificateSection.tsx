import { CirclePlus } from 'lucide-react'
import { userCertificates } from '../../../services/certificates/RemoteCaRepository'
import { Authority } from '../../../shared/certificates/Authority'
import { CertificateCard } from '../../../shared/certificates/CertificateCard'
import { useHomeFigure } from '../../../shared/home/homeFigures'
import { useControllerState } from '../../../state/hooks'
import { PrimaryButton } from '../../../ui_kit/buttons/PrimaryButton'
import { CardFrame } from '../../../ui_kit/cards/CardFrame'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './CertificateSection.module.css'

/** The person's certificates, or how to get one. */
export function CertificateSection() {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  useHomeFigure(() => userCertificates().load())
  const { value: certificates } = useControllerState(userCertificates())
  if (!certificates) {
    return (
      <CardFrame title={t('certificate')}>
        <LoadedView loaded={userCertificates()}>{() => null}</LoadedView>
      </CardFrame>
    )
  }
  if (certificates.all.length === 0) return <Invitation />

  const register = (
    <div className={styles.register}>
      <PrimaryButton onClick={openCertificates}>{t('register')}</PrimaryButton>
    </div>
  )
  return (
    <CardFrame title={t('certificate')} aside={isTablet && register}>
      <div className={styles.certificates}>
        {certificates.all.map((certificate, index) => (
          <CertificateCard key={certificate.certificateNumber || index} certificate={certificate} />
        ))}
        {isTablet && certificates.all.length === 1 && (
          <button type="button" className={styles.another} onClick={openCertificates}>
            <CirclePlus size={40} strokeWidth={1.25} aria-hidden />
            <strong>{t('create_new_certificate')}</strong>
            <span>{t('register_certificate_note')}</span>
          </button>
        )}
      </div>
      {!isTablet && register}
    </CardFrame>
  )
}

function Invitation() {
  const t = useTexts()
  return (
    <section className={styles.invitation}>
      <h2>{t('register_certificate_now')}</h2>
      <p>
        {t('register_certificate_note')}
        {t('register_certificate_note_2')}
      </p>
      <div className={styles.register}>
        <PrimaryButton look="outlined" onClick={openCertificates}>
          {t('register')}
        </PrimaryButton>
      </div>
    </section>
  )
}

/** Opens the certificates on the profile page, where people can register one. */
const openCertificates = () => navigation.open('/UserScreen', { tab: 1, subTab: Authority.bank })
