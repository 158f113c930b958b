import { BadgedFileList } from '../../ui_kit/files/BadgedFileList'
import { ViewDetailButton } from '../../ui_kit/rows/ViewDetailButton'
import type { StepFile } from './stepRules'

/** The first three files of a document or text, the main one marked, and the way to all of them. */
export const FirstFiles = <File extends StepFile>({ files, onOpen, onViewAll }: FirstFilesProps<File>) => (
  <ViewDetailButton label="view_more" onView={onViewAll}>
    <BadgedFileList files={files.slice(0, 3)} primaryIndex={0} onTap={onOpen} />
  </ViewDetailButton>
)

interface FirstFilesProps<File> {
  /** The main one first. */
  files: readonly File[]
  onOpen(file: File): void
  onViewAll(): void
}
