import { shownFileName } from '../../models/fileNames'
import styles from './FileTile.module.css'
import { FileTypePicture } from './FileTypePicture'

export function FileTile({ name, detail, onTap }: { name: string; detail: string; onTap(): void }) {
  return (
    <button type="button" className={styles.tile} onClick={() => onTap()}>
      <FileTypePicture name={name} width={60} height={44} />
      <span>
        <strong>{shownFileName(name)}</strong>
        {detail}
      </span>
    </button>
  )
}
