import { child, cutInt, flag, int, list, optional, record, text } from '../../models/record'
import { Pic } from './Pic'

/** A text in a list to sign. */
export class DigitalSignModel extends record(
  'DigitalSignModel',
  {
    /** The status of a request for further papers: 1 while they are missing. */
    statusRequestAdd: optional(cutInt()),
    isOldLeader: flag(),
    textProcessId: int(),
    textId: int(),
    sendDate: text(),
    createDate: text(),
    signatureType: int(),
    /** What the person has to do with the text, or has done. */
    signatureTypeName: text(),
    receiveDate: text(),
    actionDate: text(),
    actionDateString: text(),
    title: text(),
    officeSenderIdVof2: int(),
    officeSenderNameVof2: text(),
    priorityId: int(),
    priorityName: text(),
    /** The people who have the text now, or have signed it. */
    pic: list(child(Pic)),
    /**
     * What the person has done with the text. For texts that they have submitted, it is the state of the whole text.
     */
    state: int(),
    stateName: text(),
    signFinalEmpName: text(),
    signFinalEmpId: int(),
    signFinalDate: text(),
    /** 1 if the text is marked as important. */
    importantMark: optional(int()),
    statusRequestAddName: optional(text()),
    /** The time until the deadline, in minutes. -1 if there is no deadline. */
    remainingTime: optional(int()),
    deadlineDate: optional(text()),
    /** The step for which the person is asked for an opinion. `askOpinion` is the question. */
    textSignNextId: optional(int()),
    autoReview: optional(int()),
    opinionState: optional(int()),
    opinionText: optional(text()),
    askOpinion: optional(text()),
    /** 1 while the seal is missing. */
    sealStatus: optional(int()),
    sealStatusName: optional(text()),
    /** 1 if the text needs a seal. */
    sealRequired: optional(int()),
  },
  {
    prints: [
      'textProcessId',
      'textId',
      'sendDate',
      'createDate',
      'signatureType',
      'signatureTypeName',
      'receiveDate',
      'actionDate',
      'actionDateString',
      'title',
      'officeSenderIdVof2',
      'officeSenderNameVof2',
      'priorityId',
      'priorityName',
      'pic',
      'state',
      'stateName',
      'signFinalEmpName',
      'signFinalEmpId',
      'signFinalDate',
    ],
  },
) {}
