import { CircleCheck } from 'lucide-react'
import { shownFileName } from '../../models/fileNames'
import styles from './CheckItemRow.module.css'
import { FileTypePicture } from './FileTypePicture'

/** A file in a list. `isChecked` adds a badge to the main file or the open one. */
export function CheckItemRow({ name, detail, isChecked = false, onTap }: CheckItemRowProps) {
  return (
    <button
      type="button"
      className={styles.row}
      aria-current={isChecked || undefined}
      onClick={() => onTap()}
    >
      <span className={styles.picture}>
        <FileTypePicture name={name} width={28} height={28} />
        {isChecked && <CircleCheck size={16} aria-hidden />}
      </span>
      <span className={styles.text}>
        {shownFileName(name)}
        {detail && <small>{detail}</small>}
      </span>
    </button>
  )
}

interface CheckItemRowProps {
  name: string
  /** The second line, such as the size. Empty if there is none. */
  detail: string
  isChecked?: boolean
  onTap(): void
}
