import { shownFileName } from '../../models/fileNames'
import styles from './AttachmentLinkRow.module.css'
import { FileTypePicture } from './FileTypePicture'

/** A file in the least room: below a comment, in a panel. Takes the text style around it. */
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
  /** Behind the name, such as the size. */
  detail?: string | undefined
  /** It is the one that is being read. */
  isOpen?: boolean
  onTap(): void
}
