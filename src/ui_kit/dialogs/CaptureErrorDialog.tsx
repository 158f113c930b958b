import { useTexts } from '../texts/LanguageController'
import styles from './CaptureErrorDialog.module.css'
import { ConfirmDialog } from './ConfirmDialog'

/** Shows a picture of an identity paper that can't be read. People take another picture or leave. */
export function CaptureErrorDialog({ picture, onRecapture }: CaptureErrorDialogProps) {
  const t = useTexts()
  return (
    <ConfirmDialog
      title={t('error_notice')}
      cancelLabel={t('escape')}
      confirmLabel={t('re_capture')}
      onConfirm={onRecapture}
    >
      <img className={styles.picture} src={picture} alt="" />
      <p className={styles.reason}>{t('image_ocr_invalid')}</p>
    </ConfirmDialog>
  )
}

interface CaptureErrorDialogProps {
  picture: string
  onRecapture(): void
}
