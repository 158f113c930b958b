import { formatSizeInMb } from '../../models/fileNames'
import { CheckItemRow } from './CheckItemRow'

/** The files of a document. The file at `primaryIndex` is the document itself, and has a badge. */
export function BadgedFileList<File extends ListedFile>({ files, primaryIndex, onTap }: FileListProps<File>) {
  return files.map((file, index) => (
    <CheckItemRow
      // biome-ignore lint/suspicious/noArrayIndexKey: several may have the same name, and none ever moves
      key={index}
      name={file.name}
      detail={file.fileSize ? formatSizeInMb(file.fileSize) : ''}
      isChecked={index === primaryIndex}
      onTap={() => onTap(file)}
    />
  ))
}

interface FileListProps<File> {
  files: readonly File[]
  primaryIndex?: number
  onTap(file: File): void
}

interface ListedFile {
  readonly name: string
  /** In bytes. */
  readonly fileSize: number | null
}
