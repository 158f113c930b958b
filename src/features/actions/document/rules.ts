import { UserRoles } from '../../../models/enumerations'
import type { UserInfo } from '../../../models/UserInfo'
import type { DocumentDetail } from '../../../services/documents/DocumentDetail'
import { DocumentTab } from '../../../services/documents/DocumentTab'

/** An open document, and the person who has opened it. */
export interface DocumentInHand {
  readonly detail: DocumentDetail
  /** The tab in which the document was opened. Undefined if it was opened from a report. */
  readonly documentTypeId: number | undefined
  readonly user: UserInfo
  /** Whether the person has skipped the document, or taken it back, since it was opened. */
  readonly isMoved: boolean
}

export type Rule = (document: DocumentInHand) => boolean

export const isSecurityDocument = ({ stypeId }: DocumentDetail) => stypeId === 2

const isOwn: Rule = ({ detail, user }) => detail.creatorIdVof2 === user.employeeId

/**
 * Whether the person can send the document to A05, a receiver outside the bank. The document must be their own answer
 * to a letter.
 */
export const canSendToA05: Rule = (document) => {
  const { isArrive, sendDestination, responseToCode } = document.detail
  return (
    isOwn(document) &&
    document.documentTypeId === DocumentTab.toComment &&
    isArrive === 0 &&
    sendDestination === 1 &&
    !!responseToCode?.trim()
  )
}

const mayTransfer: Rule = (document) => {
  const { detail, user } = document
  const mayHandOn =
    isOwn(document) ||
    !isSecurityDocument(detail) ||
    user.hasAnyRole([UserRoles.vt, UserRoles.lddv, UserRoles.ttdv])
  return mayHandOn && detail.isTransfer
}

export const canTransfer: Rule = (document) => mayTransfer(document) && !canSendToA05(document)

/** Whether the menu offers to transfer the document, because the main button sends it to A05 instead. */
export const canTransferToo: Rule = (document) => mayTransfer(document) && canSendToA05(document)

export const canMark: Rule = ({ detail, documentTypeId }) =>
  documentTypeId === DocumentTab.followed && detail.permissionImportant === true

export const canDelete: Rule = (document) => isOwn(document) && document.detail.textId === 0

export const canSkip: Rule = ({ documentTypeId, isMoved }) =>
  documentTypeId === DocumentTab.received && !isMoved

export const canTakeBack: Rule = ({ documentTypeId, isMoved }) =>
  documentTypeId === DocumentTab.skipped && !isMoved

/** People with certain roles can always assign a task. Others can if the menu has at least two other actions. */
export const canAssignTask: Rule = (document) => {
  const others = [canTransferToo, canMark, canDelete, canSkip, canTakeBack].filter((rule) => rule(document))
  return others.length > 1 || document.user.hasAnyRole([UserRoles.tl, UserRoles.lddv, UserRoles.ttdv])
}
