import { child, cutInt, flag, int, list, optional, record, text } from '../../models/record'
import { Pic } from './Pic'

/** A text in a list to sign. */
export class DigitalSignModel extends record(
  'DigitalSignModel',
  {
    /** How far a request for further papers has got: 1 while they are missing. */
    statusRequestAdd: optional(cutInt()),
    isOldLeader: flag(),
    textProcessId: int(),
    textId: int(),
    sendDate: text(),
    createDate: text(),
    signatureType: int(),
    /** What is to be done with it, or was. */
    signatureTypeName: text(),
    receiveDate: text(),
    actionDate: text(),
    actionDateString: text(),
    title: text(),
    officeSenderIdVof2: int(),
    officeSenderNameVof2: text(),
    priorityId: int(),
    priorityName: text(),
    /** Who has it now, or has signed it. */
    pic: list(child(Pic)),
    /** What the person has done with it; on the person's own texts, how far they have got. */
    state: int(),
    stateName: text(),
    /** Who signs last. */
    signFinalEmpName: text(),
    signFinalEmpId: int(),
    signFinalDate: text(),
    /** 1 for a text that is marked as important. */
    importantMark: optional(int()),
    statusRequestAddName: optional(text()),
    /** Until the deadline, in minutes; -1 where there is none. */
    remainingTime: optional(int()),
    deadlineDate: optional(text()),
    /** The step for which the person's opinion is asked, with the question. */
    textSignNextId: optional(int()),
    autoReview: optional(int()),
    opinionState: optional(int()),
    opinionText: optional(text()),
    askOpinion: optional(text()),
    /** 1 while the seal is missing. */
    sealStatus: optional(int()),
    sealStatusName: optional(text()),
    /** 1 where a seal is needed. */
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
