import styles from './AttachmentLinkRow.module.css'
import { FileTypePicture } from './FileTypePicture'

/** A file in the least room: below a comment, in a panel. Takes the text style around it. */
export function AttachmentLinkRow({ name, onTap }: { name: string; onTap(): void }) {
  return (
    <button type="button" className={styles.row} onClick={() => onTap()}>
      <FileTypePicture name={name} width={16} height={20} />
      <span>{name}</span>
    </button>
  )
}
