import { DetailFileAttach } from '../../../services/files/DetailFileAttach'
import type { MissionFile, MissionFilesAndReferences } from '../../../services/missions/MissionFile'
import type { SourceMapGroup } from '../../../services/missions/MissionSourceMap'
import { openAttachedFile } from '../../../shared/files/openAttachedFile'
import { BadgedFileList } from '../../../ui_kit/files/BadgedFileList'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { ViewDetailButton } from '../../../ui_kit/rows/ViewDetailButton'
import { SheetOrDialog } from '../../../ui_kit/sheets/SheetOrDialog'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './MissionFiles.module.css'

/** The files of a mission, of its origin or of a report. The first file is marked. */
export function MissionFiles({ files, ending }: OpenFiles & { files: readonly MissionFile[] }) {
  const fileTask = files.map((file) => file.toAttachmentFile())
  const attachments = new DetailFileAttach({ fileTask })
  return (
    <BadgedFileList
      files={fileTask.map((file) => ({ name: file.name, fileSize: null, file }))}
      primaryIndex={0}
      onTap={({ file }) => void openAttachedFile(file, { ending, attachments, origin: 'task' })}
    />
  )
}

interface OpenFiles {
  /** The `ending` of the controller that loaded these files. It is aborted when their page closes. */
  ending: AbortSignal
}

/** The origins of a mission that are of one kind, such as documents. */
export const OriginGroup = ({
  group: { title, texts, files },
  ending,
}: OpenFiles & { group: SourceMapGroup }) => (
  <article className={styles.group}>
    <h3>{title}</h3>
    <ul>
      {texts.map((text, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: texts may repeat, and none ever moves
        <li key={place}>{text}</li>
      ))}
    </ul>
    <MissionFiles files={files} ending={ending} />
  </article>
)

/** The first three files and documents. If there are more, a button shows all of them. */
export function FilesAndReferences({ found, ending }: FoundFiles) {
  const { fileMissionDetails: files, documentReferences: documents } = found
  if (files.length + documents.length <= 3) return <Groups found={found} ending={ending} />
  const viewAll = () =>
    navigation.show(() => (
      <SheetOrDialog title={translate('list_attach_file')} height="fit-content" tabletWidth="60%">
        <div className={styles.all}>
          <Groups found={found} ending={ending} />
        </div>
      </SheetOrDialog>
    ))
  const first = found.with({
    fileMissionDetails: files.slice(0, 3),
    documentReferences: documents.slice(0, Math.max(0, 3 - files.length)),
  })
  return (
    <ViewDetailButton label="view_more" onView={viewAll}>
      <Groups found={first} ending={ending} />
    </ViewDetailButton>
  )
}

interface FoundFiles extends OpenFiles {
  found: MissionFilesAndReferences
}

function Groups({ found: { fileMissionDetails: files, documentReferences: documents }, ending }: FoundFiles) {
  const t = useTexts()
  return (
    <>
      {files.length > 0 && (
        <div className={styles.group}>
          <h3>{t('file_attachment')}:</h3>
          <MissionFiles files={files} ending={ending} />
        </div>
      )}
      {documents.length > 0 && (
        <div className={styles.group}>
          <h3>{t('reference_document')}:</h3>
          <ul>
            {documents.map(({ documentId, code, content }) => (
              <li key={documentId}>
                <b>{code}</b> {content}
              </li>
            ))}
          </ul>
        </div>
      )}
    </>
  )
}
