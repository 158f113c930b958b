import { child, type Field, int, list, optional, RecordError, record, text } from '../../models/record'
import { UserInfo } from '../../models/UserInfo'
import { FileModel } from '../files/FileModel'

/** Reads an id that the service sends as a text. */
const numberInText: Field<number> = {
  initial: 0,
  read(value, where) {
    if (typeof value !== 'string' || !/^\d+$/.test(value)) {
      throw new RecordError(where, 'a number in a text', value)
    }
    return Number(value)
  },
}

/** The record of a council's meeting, as it appears in a list. */
export class CouncilRecord extends record('CouncilRecord', {
  id: numberInText,
  name: optional(text()),
  code: optional(text()),
  committee: optional(text()),
  meetingDate: optional(text()),
  /** The full name of the person who presides. `uname` is their user name. */
  fname: optional(text()),
  uname: optional(text()),
}) {}

class CouncilCommittee extends record('CouncilCommittee', {
  id: optional(int()),
  name: optional(text()),
}) {}

export class CouncilRecordInfo extends record('CouncilRecordInfo', {
  id: optional(int()),
  code: optional(text()),
  name: optional(text()),
  content: optional(text()),
  committeeCouncil: child(CouncilCommittee),
  meetingDate: optional(text()),
  createDate: optional(text()),
  /** The person who presides. */
  emcee: child(UserInfo),
  secretaries: list(child(UserInfo)),
  participants: list(child(UserInfo)),
}) {}

export class MeetingRecordFile extends record('MeetingRecordFile', {
  id: optional(int()),
  meetingRecordId: optional(int()),
  /** The name that people see. The service also sends a `name`, which is only for the file store. */
  nameOrigin: optional(text()),
  filePath: optional(text()),
  storage: optional(text()),
  /** In bytes. */
  fileSize: optional(int()),
}) {
  toFileModel() {
    const { id, meetingRecordId, nameOrigin, filePath, storage, fileSize } = this
    return new FileModel({
      id,
      meetingRecordId,
      name: nameOrigin ?? '',
      path: filePath ?? '',
      storage: storage ?? '',
      fileSize: fileSize ?? 0,
    })
  }
}
