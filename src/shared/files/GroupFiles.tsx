import type { FileModel } from '../../services/files/FileModel'
import { BadgedFileList } from '../../ui_kit/files/BadgedFileList'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { type FileGroup, groupsOfDocument } from './fileGroups'
import styles from './GroupFiles.module.css'

/** The files of a group, and below them those of its documents. */
export function GroupFiles({ group, shown, onTap }: GroupFilesProps) {
  const t = useTexts()
  const list = (files: readonly FileModel[]) => (
    <BadgedFileList
      files={files}
      primaryIndex={shown && files.findIndex((file) => file.equals(shown))}
      onTap={onTap}
    />
  )
  return (
    <>
      {list(group.files)}
      {group.documents.map((document, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: one may be referred to twice, and none ever moves
        <section key={index} className={styles.document}>
          <h4>{[`${index + 1}.`, document.documentId, document.title].filter(Boolean).join(' ')}</h4>
          {groupsOfDocument(document).map((part) => (
            <div key={part.title}>
              <h5>{t(part.title)}</h5>
              {list(part.files)}
            </div>
          ))}
        </section>
      ))}
    </>
  )
}

interface GroupFilesProps {
  group: Pick<FileGroup, 'files' | 'documents'>
  /** The file that is open. It has a badge. */
  shown?: FileModel
  onTap(file: FileModel): void
}
