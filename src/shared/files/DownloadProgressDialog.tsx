import { Progress } from '@base-ui/react/progress'
import { useControllerState } from '../../state/hooks'
import type { Followed } from '../../state/StateController'
import { LogoLoadingIndicator } from '../../ui_kit/busy/LogoLoadingIndicator'
import { PrimaryButton } from '../../ui_kit/buttons/PrimaryButton'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { PopupDialog } from '../../ui_kit/dialogs/PopupDialog'
import { useLayout } from '../../ui_kit/look/useLayout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './DownloadProgressDialog.module.css'
import type { DownloadState } from './FileDownload'

/** Shows the progress of a download. Closing the dialog cancels it. */
export function DownloadProgressDialog({ download }: { download: Followed<DownloadState> }) {
  const t = useTexts()
  const width = useLayout() === 'tablet' ? '30%' : '80%'
  const { received, size, isAskingPassword } = useControllerState(download)
  if (isAskingPassword) return null
  return (
    <PopupDialog label={t('downloading')} width={width}>
      <div className={styles.content}>
        <LogoLoadingIndicator message={t('downloading')} size={40} />
        <Progress.Root
          value={size > 0 ? Math.min(received / size, 1) : null}
          max={1}
          aria-label={t('downloading')}
        >
          <Progress.Track className={styles.track}>
            <Progress.Indicator className={styles.bar} />
          </Progress.Track>
        </Progress.Root>
      </div>
      <DialogFooter>
        <PrimaryButton look="outlined" onClick={() => navigation.leave()}>
          {t('cancel')}
        </PrimaryButton>
      </DialogFooter>
    </PopupDialog>
  )
}
