import { envValue } from '../../src/platform/configuration'
import { fetchPicture } from '../../src/platform/pictureCache/fetchPicture'
import { DocumentRepository } from '../../src/services/documents/DocumentRepository'
import { DetailFileAttach } from '../../src/services/files/DetailFileAttach'
import { FileModel } from '../../src/services/files/FileModel'
import { showFileSections } from '../../src/shared/files/FileSectionsPanel'
import { openAttachedFile } from '../../src/shared/files/openAttachedFile'
import { SessionStore } from '../../src/state/Session'

/** Files that no screen shows yet. */
export const fileTrials = {
  'Files of 5021': async () => {
    const opened = { documentId: 5021, staffIdVof2: SessionStore.current.user.employeeId, reportId: null }
    const attachments = await new DocumentRepository().getDetailFiles(opened)
    const { textOtherAttachment } = attachments
    void showFileSections({
      attachments,
      count: 1 + textOtherAttachment.length,
      isIncoming: true,
      open: (file) => openAttachedFile(file, { attachments }),
    })
  },
  'File of a meeting record': () => {
    const file = new FileModel({
      id: 7,
      meetingRecordId: 31,
      name: 'Biên bản họp Hội đồng.pdf',
      path: '/record/31',
    })
    const attachments = new DetailFileAttach({ fileMeetingRecord: [file] })
    return openAttachedFile(file, { attachments, origin: 'meetingRecord' })
  },
  'File of a mission': () => {
    const file = new FileModel({ id: 8, name: 'Kế hoạch nhiệm vụ.pdf', path: '/mission/50000' })
    return openAttachedFile(file, { attachments: new DetailFileAttach({ fileTask: [file] }), origin: 'task' })
  },
  'Picture, good for 5 s': async () => {
    const { size } = await fetchPicture(`${envValue('BASE_URL_FILE')}public/picture?max-age=5`)
    return `${size} bytes`
  },
}
