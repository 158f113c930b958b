import { shownFileName } from '../../models/fileNames'
import styles from './AttachmentLinkRow.module.css'
import { FileTypePicture } from './FileTypePicture'

/** A file below a comment or in a panel. Has the text style of its surroundings. */
export function AttachmentLinkRow({ name, detail, isOpen, onTap }: AttachmentLinkRowProps) {
  return (
    <button type="button" className={styles.row} aria-current={isOpen || undefined} onClick={() => onTap()}>
      <FileTypePicture name={name} width={16} height={20} />
      <span>{[shownFileName(name), detail].filter(Boolean).join(' - ')}</span>
    </button>
  )
}

interface AttachmentLinkRowProps {
  name: string
  /** A text after the name, such as the size. */
  detail?: string | undefined
  /** Whether the person is reading this file now. */
  isOpen?: boolean
  onTap(): void
}
