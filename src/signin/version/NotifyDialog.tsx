import { openLink } from '../../platform/links'
import { ButtonPair } from '../../ui_kit/buttons/ButtonPair'
import { PrimaryButton } from '../../ui_kit/buttons/PrimaryButton'
import { DialogTitleBar } from '../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../ui_kit/dialogs/PopupDialog'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../ui_kit/toasts/toasts'
import type { AppVersionState } from './AppVersionController'
import styles from './NotifyDialog.module.css'

/** Shows that there is a newer version. If the bank requires it, the dialog stays until the person answers. */
export const showNewVersion = (version: AppVersionState) =>
  navigation.show((close) => <NotifyDialog version={version} onClose={close} />, {
    leaveBy: version.needsUpdate ? 'buttons' : 'anything',
  })

function NotifyDialog({ version: { needsUpdate, note, appLink }, onClose }: NotifyDialogProps) {
  const t = useTexts()
  const accept = () => {
    // Opening the link would only add another tab, so reload this one.
    if (isThisPage(appLink)) return location.reload()
    if (!needsUpdate) onClose()
    if (!openLink(appLink)) showStatusToast('error', t('open_appstore_error'))
  }
  return (
    <PopupDialog>
      <DialogTitleBar title={t('notify_lable')} hasClose={false} />
      <p className={styles.note}>{note}</p>
      <footer className={styles.buttons}>
        {needsUpdate ? (
          <ButtonPair
            cancelLabel={t('cancel')}
            confirmLabel={t('accept')}
            onCancel={() => onClose()}
            onConfirm={accept}
          />
        ) : (
          <PrimaryButton onClick={accept}>{t('accept')}</PrimaryButton>
        )}
      </footer>
    </PopupDialog>
  )
}

const isThisPage = (address: string) =>
  [address, `${address}/`].includes(`${location.origin}${location.pathname}`)

interface NotifyDialogProps {
  version: AppVersionState
  onClose(): void
}
