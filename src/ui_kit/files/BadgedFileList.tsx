import { formatSizeInMb } from '../../models/fileNames'
import { CheckItemRow } from './CheckItemRow'

/** A list of files. The one at `primaryIndex` has a badge, because it is the main file or the open one. */
export function BadgedFileList<File extends ListedFile>({ files, primaryIndex, onTap }: FileListProps<File>) {
  return files.map((file, index) => (
    <CheckItemRow
      // biome-ignore lint/suspicious/noArrayIndexKey: files may have the same name, and their order never changes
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
