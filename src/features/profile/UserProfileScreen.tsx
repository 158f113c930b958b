import { Pencil } from 'lucide-react'
import { useState } from 'react'
import { formatDateText } from '../../models/dates'
import type { UserInfo } from '../../models/UserInfo'
import { UserAvatar } from '../../shared/people/UserAvatar'
import { performLogout } from '../../signin/performLogout'
import { SessionStore } from '../../state/Session'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import { PrimaryButton } from '../../ui_kit/buttons/PrimaryButton'
import { askConfirmation } from '../../ui_kit/dialogs/ConfirmDialog'
import { useLayout } from '../../ui_kit/look/useLayout'
import { NamedScreen } from '../../ui_kit/navigator/NamedScreen'
import { PageTitleBar } from '../../ui_kit/navigator/PageTitleBar'
import type { ScreenProps } from '../../ui_kit/navigator/routes'
import { type Fact, FactList } from '../../ui_kit/rows/FactList'
import { ChoiceStrip } from '../../ui_kit/tabs/ChoiceStrip'
import { translate, useTexts } from '../../ui_kit/texts/LanguageController'
import { changePicture } from './changePicture'
import styles from './UserProfileScreen.module.css'

/** The signed-in person and their certificates: in two tabs on phones, side by side on tablets. */
export function UserProfileScreen({ args }: ScreenProps<'/UserScreen'>) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const [tab, setTab] = useState(args?.tab ?? 0)
  const { user } = SessionStore.current
  const certificates = <NamedScreen name="CertificateSettingsScreen" args={args?.subTab ?? 0} />
  const facts = (
    <div className={styles.facts}>
      <FactList areLarge facts={factsOf(user)} />
    </div>
  )
  const wayOut = (
    <div className={styles.wayOut}>
      <PrimaryButton onClick={askToLogOut}>{t('logout')}</PrimaryButton>
    </div>
  )
  if (isTablet) {
    return (
      <main className={styles.page}>
        <PageTitleBar title={t('info_person')} />
        <div className={styles.panes}>
          <section className={styles.panel} aria-label={t('user_profile')}>
            <div className={styles.content}>
              <PersonHead user={user} pictureSize={100} />
              {facts}
            </div>
            {wayOut}
          </section>
          {certificates}
        </div>
      </main>
    )
  }
  return (
    <main className={styles.page}>
      <PageTitleBar title={t('info_person')} />
      <PersonHead user={user} pictureSize={80} />
      <ChoiceStrip
        look="tabs"
        label={t('info_person')}
        choices={[t('user_profile'), t('certificate')].map((label, id) => ({ id, label }))}
        chosenId={tab}
        onChoose={setTab}
      />
      {tab === 1 ? (
        certificates
      ) : (
        <>
          {facts}
          {wayOut}
        </>
      )}
    </main>
  )
}

function PersonHead({ user, pictureSize }: { user: UserInfo; pictureSize: number }) {
  const t = useTexts()
  return (
    <div className={styles.head}>
      <div className={styles.picture}>
        <UserAvatar size={pictureSize} />
        <IconButton look="tinted" icon={Pencil} label={t('upload_avatar')} onClick={changePicture} />
      </div>
      <div>
        <h2>{user.fullName}</h2>
        <p>{user.positionName}</p>
      </div>
    </div>
  )
}

const factsOf = (user: UserInfo): readonly Fact[] => [
  { label: 'job_title', value: user.positionName },
  { label: 'department', value: user.organizationPathName },
  { label: 'email', value: user.email },
  { label: 'phone_number', value: user.mobilePhone },
  { label: 'birth_day', value: formatDateText('dd/MM/yyyy', user.dateOfBirth) },
  { label: 'gender', value: user.gender === 1 ? 'Nam' : 'Nữ' },
  { label: 'placeOfBirth', value: user.placeOfBirth },
]

async function askToLogOut() {
  const isSure = await askConfirmation({
    title: translate('notify_lable'),
    message: translate('content_logout'),
    cancelLabel: translate('no'),
    confirmLabel: translate('yes'),
  })
  if (isSure) await performLogout()
}
