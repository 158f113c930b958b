import { CvPriorityReason } from '../../models/DocumentFilterCatalog'
import { formatDayBound, tryParseDateTime } from '../../models/dates'
import {
  child,
  childOrEmpty,
  type Field,
  flag,
  int,
  list,
  optional,
  RecordError,
  record,
  text,
  uncompared,
} from '../../models/record'
import { DetailFileAttach } from '../files/DetailFileAttach'

export class DocumentPriorityDetail extends record('DocumentPriorityDetail', {
  priorityId: int(),
  priorityName: optional(text()),
  name: text(),
  isDefault: flag(),
  cvPriorityReasonDTOS: optional(list(child(CvPriorityReason))),
}) {}

/** A date that is written without its time. It is null if it can't be read. */
const day: Field<Date | null> = {
  initial: null,
  read(value, where) {
    if (typeof value !== 'string') throw new RecordError(where, 'a text', value)
    return tryParseDateTime(value)
  },
  write: (date) => date && formatDayBound(date),
}

/** A document in the person's folders, or one to which a mission refers. */
export class ReceivedDocument extends record(
  'ReceivedDocument',
  {
    processTime: optional(text()),
    isProcessing: optional(int()),
    documentInStaffId: int(),
    documentId: int(),
    registerNumber: text(),
    officeSender: text(),
    signFinalEmpName: uncompared(text()),
    promulgateDate: day,
    confirmTime: day,
    deadlineDate: day,
    receiveDate: day,
    code: text(),
    signer: text(),
    content: text(),
    stypeId: int(),
    priorityId: int(),
    title: text(),
    textType: childOrEmpty(DocumentPriorityDetail),
    creatorIdVof2: int(),
    builtGroup: text(),
    staffIdVof2: int(),
    signerId: int(),
    documentFiles: childOrEmpty(DetailFileAttach),
    /** Whether the document is ticked in the document picker. */
    isSelect: flag(),
    isSelectFocus: flag(),
    userSend: text(),
    userSendFullName: text(),
    avatarUserSend: text(),
    avatarUserSign: text(),
    status: optional(int()),
    documentFolderId: int(),
    isImportant: int(),
    comment: text(),
    /** The same as `stypeId`. */
    secret: int(),
    isPersonalDocument: int(),
    staffNote: text(),
    /** "CODE/--/TITLE" */
    sourceName: text(),
    name: text(),
    sourceMapId: optional(int()),
  },
  { prepare: withDerivedValues },
) {
  /** Reads a document of a folder. A missing code or title becomes "", because only missions store them in the name. */
  static fromFolder(item: Readonly<Record<string, unknown>>) {
    return ReceivedDocument.fromJson({ ...item, code: item.code ?? '', title: item.title ?? '' })
  }
}

/** Fills in the code and the title. Missions store them in the name: "CODE/--/TITLE/--/…/--/…". */
function withDerivedValues(item: Record<string, unknown>) {
  const name = typeof item.name === 'string' ? item.name : ''
  const parts = name.split('/--/')
  const [code, title] = parts.length > 3 ? parts : ['', name]
  return {
    ...item,
    code: item.code ?? code,
    title: item.title ?? title,
    sourceName: `${item.code ?? ''}/--/${item.title ?? ''}`,
    secret: item.stypeId,
  }
}
