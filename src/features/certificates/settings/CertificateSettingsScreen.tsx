import { useState } from 'react'
import { userCertificates } from '../../../services/certificates/RemoteCaRepository'
import type { UserCertModel } from '../../../services/certificates/UserCaCertificates'
import { Authority } from '../../../shared/certificates/Authority'
import { useController, useControllerState } from '../../../state/hooks'
import { ActionBar } from '../../../ui_kit/actions/ActionBar'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { PullToRefresh } from '../../../ui_kit/lists/PullToRefresh'
import { useLayout } from '../../../ui_kit/look/useLayout'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { ChoiceStrip } from '../../../ui_kit/tabs/ChoiceStrip'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { CertificateInfoCard } from './CertificateInfoCard'
import { CertificateSettingsController } from './CertificateSettingsController'
import styles from './CertificateSettingsScreen.module.css'
import { DevicesOfCertificate } from './DevicesOfCertificate'
import { SealCard } from './SealCard'
import { tabActions } from './tabs'

/** Shows the person's certificates and seals, with a tab for each authority. */
export function CertificateSettingsScreen({ args }: ScreenProps<'CertificateSettingsScreen'>) {
  const t = useTexts()
  const settings = useController(
    () => new CertificateSettingsController(args),
    (settings) => settings.loadRequested(),
  )
  const isTablet = useLayout() === 'tablet'
  const { tab } = useControllerState(settings)
  const [certificates] = useState(userCertificates)
  const { value: all } = useControllerState(certificates)
  const { value: seals } = useControllerState(settings.seals)
  const choices = settings.tabs.map(({ id, label, certificatesIn }) => ({
    id,
    label,
    total: id === Authority.seals ? seals?.length : all ? certificatesIn(all).length : undefined,
  }))
  const open = { tab, settings, count: choices[tab]?.total ?? 0 }
  return (
    <div className={styles.page}>
      {isTablet && <h2 className={styles.title}>{t('certificate_info')}</h2>}
      <ChoiceStrip
        look="tabs"
        label={t('certificate')}
        choices={choices}
        chosenId={tab}
        onChoose={settings.tabChosen}
      />
      <PullToRefresh onRefresh={settings.loadRequested}>
        {tab === Authority.seals ? (
          <LoadedView loaded={settings.seals}>
            {(seals) => (
              <div className={styles.cards}>
                {seals.length === 0 && <p className={styles.none}>{t('no_seal')}</p>}
                {seals.map((seal) => (
                  <SealCard key={seal.sealId} seal={seal} />
                ))}
              </div>
            )}
          </LoadedView>
        ) : (
          <LoadedView loaded={certificates}>
            {(all) => (
              <Certificates
                settings={settings}
                certificates={settings.tabs[tab]?.certificatesIn(all) ?? []}
              />
            )}
          </LoadedView>
        )}
      </PullToRefresh>
      {(tab === Authority.seals ? seals : all) && <ActionBar key={tab} actions={tabActions} subject={open} />}
    </div>
  )
}

function Certificates({ settings, certificates }: CertificatesProps) {
  const t = useTexts()
  const isPhone = useLayout() === 'phone'
  const { tab } = useControllerState(settings)
  const isOfIntrust = tab === Authority.intrust
  const groups = [
    { title: 'default_cert', certificates: certificates.filter(({ isDefault }) => isDefault) },
    { title: 'other_cert', certificates: certificates.filter(({ isDefault }) => !isDefault) },
  ] as const
  return (
    <div className={styles.cards}>
      {isPhone && groups[1].certificates.length > 0 && (
        <h2 className={styles.title}>{t('certificate_info')}</h2>
      )}
      {groups.map(
        ({ title, certificates }) =>
          certificates.length > 0 && (
            <section key={title} className={styles.cards}>
              <h2>{t(title)}</h2>
              {certificates.map((certificate, index) => (
                <CertificateInfoCard
                  key={certificate.certificateNumber || index}
                  certificate={certificate}
                  isOfIntrust={isOfIntrust}
                  onMakeDefault={
                    isOfIntrust || !certificate.certificateNumber
                      ? undefined
                      : () => settings.defaultChosen(certificate.certificateNumber)
                  }
                >
                  <DevicesOfCertificate certificate={certificate} settings={settings} />
                </CertificateInfoCard>
              ))}
            </section>
          ),
      )}
      {groups[0].certificates.length === 0 && <p className={styles.none}>{t('no_cert_message')}</p>}
    </div>
  )
}

interface CertificatesProps {
  settings: CertificateSettingsController
  certificates: readonly UserCertModel[]
}
