import { Info } from 'lucide-react'
import { useState } from 'react'
import { useControllerState } from '../../../state/hooks'
import { RadioOptionGroup } from '../../../ui_kit/fields/RadioOptionGroup'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { Disclosure } from '../../../ui_kit/sections/Disclosure'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { SigningController } from './SigningController'
import { allowedWays, wayFor } from './ToSign'
import styles from './WayField.module.css'
import { SignType, waysToSign } from './waysToSign'

/** How the person signs. On the phone the others stay folded away. */
export function WayField({ form }: { form: SigningController }) {
  const t = useTexts()
  const isPhone = useLayout() === 'phone'
  const { signType: preferred } = useControllerState(form)
  const found = useControllerState(form.ways).value ?? []
  const way = wayFor(form.toSign, preferred, found)
  const [isOpen, setOpen] = useState(way === null)
  const allowed = allowedWays(form.toSign, found)
  const areTicked = 'textIds' in form.toSign
  const offered = waysToSign.filter(({ signType }) => !areTicked || signType === SignType.signRemote)
  const chosen = offered.find(({ signType }) => signType === way)

  const options = (
    <div className={styles.ways}>
      <RadioOptionGroup
        label={t('sign_type')}
        options={offered.map(({ signType, label }) => ({
          value: signType,
          label: t(label),
          isDisabled: !allowed.includes(signType),
          trailing: signType === SignType.signRemote && allowed.includes(signType) && <RegisterLink />,
        }))}
        value={way}
        onChange={(signType) => form.wayChosen(signType)}
      />
    </div>
  )
  return (
    <section className={styles.field}>
      {isPhone ? (
        <Disclosure
          header={
            <h3>
              {t('sign_type')}: {chosen && t(chosen.label)}
            </h3>
          }
          isOpen={isOpen}
          onToggle={setOpen}
        >
          {options}
        </Disclosure>
      ) : (
        <>
          <h3>{t('sign_type')}:</h3>
          {options}
        </>
      )}
      {areTicked && !chosen && (
        <p className={styles.note}>
          <Info size={20} aria-hidden />
          {t('cannot_sign_orsa_ca')}
        </p>
      )}
    </section>
  )
}

/** The certificate for it is registered on the profile page. */
function RegisterLink() {
  const t = useTexts()
  return (
    navigation.has('/CertificateImageScreen') && (
      <button type="button" className={styles.register} onClick={() => navigation.open('/UserScreen', 1)}>
        {t('sign_up_now')}
      </button>
    )
  )
}
