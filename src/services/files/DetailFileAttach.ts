import { child, childOrEmpty, list, record } from '../../models/record'
import { FileModel } from './FileModel'
import { ReferencedDocument } from './ReferencedDocument'

/** All files of one document, text, meeting record or mission, by group. */
export class DetailFileAttach extends record(
  'DetailFileAttach',
  {
    referenceDocument: list(child(ReferencedDocument)),
    fileMeetingRecord: list(child(FileModel)),
    /** The files of a mission. */
    fileTask: list(child(FileModel)),
    /** The templates. */
    textAttachment: list(child(FileModel)),
    /** The attachments. */
    textOtherAttachment: list(child(FileModel)),
    /** The files of all attached documents. In `referenceDocument` they are grouped by document. */
    attachmentDocument: list(child(FileModel)),
    /** The main file. Its name is "" if there is none. */
    attach: childOrEmpty(FileModel),
  },
  { prints: ['textAttachment', 'textOtherAttachment', 'attachmentDocument', 'attach'] },
) {}
