import { envValue } from '../../src/platform/configuration'
import { fetchPicture } from '../../src/platform/pictureCache/fetchPicture'
import { CouncilRepository } from '../../src/services/council/CouncilRepository'
import { DocumentRepository } from '../../src/services/documents/DocumentRepository'
import { DetailFileAttach } from '../../src/services/files/DetailFileAttach'
import { FileModel } from '../../src/services/files/FileModel'
import { showFileSections } from '../../src/shared/files/FileSectionsPanel'
import { openAttachedFile } from '../../src/shared/files/openAttachedFile'
import { SessionStore } from '../../src/state/Session'

/** Opens files without the screens that lead to them. */
export const fileTrials = {
  'Files of 5021': async () => {
    const opened = { documentId: 5021, staffIdVof2: SessionStore.current.user.employeeId, reportId: null }
    const attachments = await new DocumentRepository().getDetailFiles(opened)
    const { textOtherAttachment } = attachments
    const { ending } = SessionStore.current
    void showFileSections({
      attachments,
      count: 1 + textOtherAttachment.length,
      isIncoming: true,
      open: (file) => openAttachedFile(file, { ending, attachments }),
    })
  },
  'File of a meeting record': async () => {
    const files = await new CouncilRepository().getRecordFiles(125)
    const models = files.map((file) => file.toFileModel())
    const attachments = new DetailFileAttach({ fileMeetingRecord: models })
    const { ending } = SessionStore.current
    const [first = new FileModel()] = models
    return openAttachedFile(first, { ending, attachments, origin: 'meetingRecord' })
  },
  'Picture, good for 5 s': async () => {
    const { size } = await fetchPicture(`${envValue('BASE_URL_FILE')}public/picture?max-age=5`)
    return `${size} bytes`
  },
}
