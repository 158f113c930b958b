import { Info } from 'lucide-react'
import { useState } from 'react'
import { Authority } from '../../../shared/certificates/Authority'
import { cloudDevice } from '../../../shared/certificates/cloudDevice'
import { useControllerState } from '../../../state/hooks'
import { RadioOptionGroup } from '../../../ui_kit/fields/RadioOptionGroup'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { Disclosure } from '../../../ui_kit/sections/Disclosure'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { SigningController } from './SigningController'
import { allowedWays, canSignRemotely, wayFor } from './ToSign'
import styles from './WayField.module.css'
import { SignType, waysToSign } from './waysToSign'

/** Lets people choose a way to sign. On phones, the other ways are folded away at first. */
export function WayField({ form }: { form: SigningController }) {
  const t = useTexts()
  const isPhone = useLayout() === 'phone'
  const { toSign } = form
  const { signType: preferred } = useControllerState(form)
  const found = useControllerState(form.ways).value ?? []
  const way = wayFor(toSign, preferred, found)
  const [isOpen, setOpen] = useState(way === null)
  const allowed = allowedWays(toSign, found)
  const areTicked = 'textIds' in toSign
  const offered = waysToSign().filter(({ signType }) => !areTicked || forTicked.includes(signType))
  const chosen = offered.find(({ signType }) => signType === way)

  const options = (
    <div className={styles.ways}>
      <RadioOptionGroup
        label={t('sign_type')}
        options={offered.map(({ signType, label }) => ({
          value: signType,
          label: t(label),
          isDisabled: !allowed.includes(signType),
          trailing: allowed.includes(signType) && <RegisterLink signType={signType} />,
        }))}
        value={way}
        onChange={(signType) => form.wayChosen(signType)}
      />
    </div>
  )
  const note = areTicked ? !canSignRemotely(toSign) && 'cannot_sign_orsa_ca' : !chosen && 'sign_way_missing'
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
      {note && (
        <p className={styles.note}>
          <Info size={20} aria-hidden />
          {t(note)}
        </p>
      )}
    </section>
  )
}

const forTicked: readonly number[] = [SignType.signRemote, SignType.intrustCA, SignType.viettelCloudCA]

/** Opens the profile page, where people register for a way to sign, or verify an expired device again. */
function RegisterLink({ signType }: { signType: number }) {
  const t = useTexts()
  const state = useControllerState(cloudDevice()).value?.state
  const subTab = subTabs[signType]
  if (subTab === undefined) return null
  const isOfCloud = signType === SignType.viettelCloudCA
  if (isOfCloud && (!state || state === 'registedAndActive')) return null
  const hasLapsed = isOfCloud && state === 'registedButNotActive'
  return (
    <button
      type="button"
      className={styles.register}
      onClick={() =>
        hasLapsed
          ? navigation.showNamed('VerifyDeviceSheet', state)
          : navigation.open('/UserScreen', { tab: 1, subTab })
      }
    >
      {t(hasLapsed ? 'verify_device' : 'sign_up_now')}
    </button>
  )
}

/** The tab of the profile page that belongs to each way to sign. */
const subTabs: Readonly<Record<number, Authority>> = {
  [SignType.signRemote]: Authority.bank,
  [SignType.viettelCloudCA]: Authority.cloud,
  [SignType.intrustCA]: Authority.intrust,
}
