import { Upload } from 'lucide-react'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { AttachmentPickerButton } from './AttachmentPickerButton'
import styles from './UploadFileBox.module.css'

/** The heading of a form's attachments, with the button that adds files. */
export function UploadFileBox({ count, extensions, onPicked }: UploadFileBoxProps) {
  const t = useTexts()
  return (
    <div className={styles.box}>
      <div>
        {`${t('upload_file')}${count > 0 ? ` (${count})` : ''}:`}
        <small>{t('upload_file_description')}</small>
      </div>
      <AttachmentPickerButton className={styles.button} extensions={extensions} onPicked={onPicked}>
        <Upload size={20} aria-hidden />
        {t('upload_file')}
      </AttachmentPickerButton>
    </div>
  )
}

interface UploadFileBoxProps {
  count: number
  extensions?: readonly string[]
  onPicked(files: readonly File[]): void
}
