import { DetailFileAttach } from '../../../services/files/DetailFileAttach'
import type { FileModel } from '../../../services/files/FileModel'
import { TextActionRepository } from '../../../services/sign/TextActionRepository'
import { openAttachedFile } from '../../../shared/files/openAttachedFile'
import { useController } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { BadgedFileList } from '../../../ui_kit/files/BadgedFileList'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import styles from './GiveOpinionDialog.module.css'

/** The files that came with the question for an opinion. */
export function OpinionFiles({ textId }: { textId: number }) {
  const files = useController(
    () =>
      new Loaded<readonly FileModel[]>((signal) =>
        new TextActionRepository().getOpinionFiles(textId, signal),
      ),
    (files) => files.load(),
  )
  const open = (file: FileModel, opinionFiles: readonly FileModel[]) =>
    openAttachedFile(file, {
      ending: files.ending,
      attachments: new DetailFileAttach(),
      isOpinionFile: true,
      opinionFiles,
    })
  return (
    <LoadedView loaded={files}>
      {(files) =>
        files.length > 0 && (
          <section>
            <h3 className={styles.heading}>{`File ý kiến đính kèm(${files.length}):`}</h3>
            <BadgedFileList files={files} onTap={(file) => open(file, files)} />
          </section>
        )
      }
    </LoadedView>
  )
}
