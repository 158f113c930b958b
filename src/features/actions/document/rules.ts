import { UserRoles } from '../../../models/enumerations'
import type { UserInfo } from '../../../models/UserInfo'
import type { DocumentDetail } from '../../../services/documents/DocumentDetail'
import { DocumentTab } from '../../../services/documents/DocumentTab'

/** An open document in the hands of a person. */
export interface DocumentInHand {
  readonly detail: DocumentDetail
  /** The tab from which it was opened; none from a report. */
  readonly documentTypeId: number | undefined
  readonly user: UserInfo
  /** Skipped, or taken back from the skipped ones, since it was opened. */
  readonly isMoved: boolean
}

export type Rule = (document: DocumentInHand) => boolean

export const isSecurityDocument = ({ stypeId }: DocumentDetail) => stypeId === 2

const isOwn: Rule = ({ detail, user }) => detail.creatorIdVof2 === user.employeeId

/** The person's own answer to a letter from outside, which has come back for A05. */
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

/** Where A05 comes first. */
export const canTransferToo: Rule = (document) => mayTransfer(document) && canSendToA05(document)

export const canMark: Rule = ({ detail, documentTypeId }) =>
  documentTypeId === DocumentTab.followed && detail.permissionImportant === true

export const canDelete: Rule = (document) => isOwn(document) && document.detail.textId === 0

export const canSkip: Rule = ({ documentTypeId, isMoved }) =>
  documentTypeId === DocumentTab.received && !isMoved

export const canTakeBack: Rule = ({ documentTypeId, isMoved }) =>
  documentTypeId === DocumentTab.skipped && !isMoved

/** Anybody finds it in a menu that is there for other actions; for some it is an action of its own. */
export const canAssignTask: Rule = (document) => {
  const others = [canTransferToo, canMark, canDelete, canSkip, canTakeBack].filter((rule) => rule(document))
  return others.length > 1 || document.user.hasAnyRole([UserRoles.tl, UserRoles.lddv, UserRoles.ttdv])
}
