import { formatFileSize, shownFileName } from '../../models/fileNames'
import type { CommentFile } from '../../services/files/CommentFile'
import { useControllerState } from '../../state/hooks'
import { RemoveButton } from '../../ui_kit/buttons/RemoveButton'
import { FileTypePicture } from '../../ui_kit/files/FileTypePicture'
import type { CommentAttachmentController } from './CommentAttachmentController'
import styles from './CommentAttachments.module.css'
import { UploadFileBox } from './UploadFileBox'

export function CommentAttachments({ controller, extensions }: CommentAttachmentsProps) {
  const { files } = useControllerState(controller)
  return (
    <div>
      <UploadFileBox
        count={files.length}
        extensions={extensions}
        onPicked={(picked) => controller.filesPicked(picked)}
      />
      {files.length > 0 && (
        <ol className={styles.files}>
          {files.map((file) => (
            <AttachedFile
              key={`${file.path} ${file.fileName}`}
              file={file}
              onRemove={() => controller.fileRemoved(file)}
            />
          ))}
        </ol>
      )}
    </div>
  )
}

interface CommentAttachmentsProps {
  controller: CommentAttachmentController
  extensions?: readonly string[]
}

function AttachedFile({ file, onRemove }: { file: CommentFile; onRemove(): void }) {
  const { fileName, fileSize } = file
  const name = shownFileName(fileName)
  return (
    <li>
      <FileTypePicture name={fileName} width={32} height={32} />
      <div>
        {name}
        {fileSize > 0 && <small>{formatFileSize(fileSize)}</small>}
      </div>
      <RemoveButton name={name} onRemove={onRemove} />
    </li>
  )
}
