import { DocumentTab } from '../../src/services/documents/DocumentTab'
import type { Bank } from '../Bank'
import { type Call, type Calls, Refusal } from '../Call'
import { filesOfDocument } from '../data/documentFiles'
import { areaNames, documentTypeNames, priorityNames, securityNames } from '../data/documentKinds'
import { stepsOfDocument, textIdOf } from '../data/documentSteps'
import type { PracticeDocument } from '../data/documents'
import type { Person } from '../data/Person'
import { timeOf } from '../dates'
import { deliveriesOf, documentsOf } from '../mailboxes'
import { pageOf } from '../paging'
import { userRecord } from '../records'
import { findReadableDocument } from '../rights'
import { stepLists } from '../steps'
import { runningTransfersOf, transfersOf } from '../transfers'
import { documentValues } from './documents'

export const documentDetailCalls: Calls = {
  'document/v1.0/detail/info': (call: Call<Opened>) => infoOf(call, findOpened(call)),
  'document/v1.0/detail/files': (call: Call<Opened>) => filesOfDocument(findOpened(call)),
  'document/v1.0/detail/comments': (call: Call<Opened>) => stepLists(stepsOfDocument(findOpened(call))),

  'document/v1.0/detail/info/ref': (call: Call<Referred>) => infoOf(call, findReferred(call)),
  'document/v1.0/detail/files/ref': (call: Call<Referred>) => filesOfDocument(findReferred(call)),

  'document/v1.0/group/transferring': (call: Call<Asked>) => {
    const document = findAsked(call)
    const running = runningTransfersOf(call.bank)
    const left = running.get(document.id) ?? 0
    running.set(document.id, Math.max(0, left - 1))
    return { documentId: document.id, isTransferring: left > 0 }
  },

  'document/v1.0/get-list-attach-document': (call: Call<Asked>) =>
    basesOf(call.bank, findAsked(call)).map((base) => ({
      documentEntity: { ...documentValues(base), promulgateDate: timeOf(base.signedAt) },
      signFinalEmpName: base.signer.fullName,
    })),

  'document/v1.0/get-list-document-receiver': (call: Call<Asked>) =>
    pageOf(transfersOf(call.bank, findAsked(call)).receivers, call.query, ({ to, at }) => ({
      userDTO: userRecord(to),
      receiveDate: timeOf(at),
    })),

  'document/v1.0/group/forwarder': (call: Call<Asked>) => {
    const document = findAsked(call)
    return pageOf(transfersOf(call.bank, document).forwarded, call.query, ({ to, at }) => ({
      documentId: document.id,
      userName: to.userName,
      fullName: to.fullName,
      receiverId: to.id,
      receiverDate: timeOf(at),
      userDTO: userRecord(to),
    }))
  },

  'document/v1.0/transferred-org': (call: Call<Asked>) => {
    const document = findAsked(call)
    const { units } = transfersOf(call.bank, document)
    if (units.length === 0) throw new Refusal('404', 'Văn bản chưa được chuyển đến đơn vị nào', 400)
    return pageOf(units, call.query, ({ to, at, comment = '' }) => ({
      documentId: document.id,
      commentContent: comment,
      receiverGroupIdVof2: to.id,
      receiverOrgName: to.name,
      receiveDate: timeOf(at),
    }))
  },

  /** Returns the groups that have received the document, each with its first ten members. */
  'document/v1.0/group/transferred': (call: Call<Asked>) => {
    const document = findAsked(call)
    return pageOf(
      transfersOf(call.bank, document).groups,
      call.query,
      ({ to: { id, name, members }, reached = members, at, comment = '' }) => ({
        cvGroupId: id,
        commentContent: comment,
        documentId: document.id,
        receiveDate: timeOf(at),
        receiveIdVof2: `${id}`,
        cvGroupEntity: { groupId: id, name },
        members: pageOf(reached, new URLSearchParams({ size: '10' }), userRecord),
      }),
    )
  },

  'document/v1.0/group/transferred-members': (call: Call<Asked & { groupId: number }>) => {
    const { groups } = transfersOf(call.bank, findAsked(call))
    const group = groups.find(({ to }) => to.id === call.body.groupId)
    if (!group) throw new Refusal('404', 'Văn bản không được chuyển đến nhóm này')
    return pageOf(group.reached ?? group.to.members, call.query, userRecord)
  },
}

interface Asked {
  readonly documentId: number
}

/** `staffIdVof2` is the id of the mailbox's owner, or 0 if the document isn't opened from a mailbox. */
interface Opened extends Asked {
  readonly staffIdVof2: number
  readonly reportId?: number | null
}

interface Referred extends Asked {
  readonly referringDocumentId: number
}

const findAsked = ({ bank, person, body }: Call<Asked>) => findReadableDocument(bank, person, body.documentId)

function findOpened(call: Call<Opened>) {
  const { staffIdVof2 } = call.body
  if (staffIdVof2 !== 0 && staffIdVof2 !== call.person.id) {
    throw new Refusal('1234', 'Văn bản này nằm trong hộp thư của người khác')
  }
  return findAsked(call)
}

/** Returns a document to people who may read another document that refers to it. */
function findReferred({ bank, person, body }: Call<Referred>) {
  const referring = findReadableDocument(bank, person, body.referringDocumentId)
  const base = basesOf(bank, referring).find(({ id }) => id === body.documentId)
  if (!base) throw new Refusal('1234', 'Văn bản không tham chiếu đến văn bản này')
  return base
}

const basesOf = (bank: Bank, document: PracticeDocument) =>
  transfersOf(bank, document).bases.flatMap((id) => documentsOf(bank).find((each) => each.id === id) ?? [])

/** Returns the details of a document: the values of its row in the lists, and more. */
function infoOf({ bank, person }: Call, document: PracticeDocument) {
  const { author, signer, signedAt, priorityId, securityId } = document
  const deliveries = deliveriesOf(bank, person, document)
  const delivery = deliveries.find(({ folder }) => folder !== DocumentTab.transferred) ?? deliveries[0]
  return {
    ...documentValues(document),
    textId: textIdOf(document),
    promulgateDate: timeOf(signedAt),
    receiveDate: timeOf(delivery?.receivedAt ?? signedAt),
    createdDate: timeOf(signedAt),
    signerId: signer.id,
    typeId: document.typeId,
    typeName: documentTypeNames[document.typeId - 1],
    areaId: document.areaId,
    areaName: areaNames[document.areaId - 1],
    priorityId,
    priorityName: priorityNames[priorityId - 1],
    securityName: securityNames[securityId - 1],
    receiverComment: 'Kính chuyển đồng chí nghiên cứu, thực hiện.',
    creatorInfo: creatorValues(author),
    builtGroupInfo: {
      sysOrganizationId: signer.unit.id,
      name: signer.unit.name,
      pathName: signer.unit.pathName,
    },
    isArrive: document.arrive,
    isTransferring: (runningTransfersOf(bank).get(document.id) ?? 0) > 0,
    isImportantAll: Number(deliveries.some(({ isImportant }) => isImportant)),
    permissionImportant: deliveries.some(({ folder }) => folder === DocumentTab.followed),
    ...document.detail,
    ...(delivery?.comment !== undefined && { receiverComment: delivery.comment || null }),
  }
}

const creatorValues = ({ id, unit, userName, fullName, position, mobile, email, sex }: Person) => ({
  employeeId: id,
  organizationId: unit.id,
  username: userName,
  fullName,
  positionName: position,
  mobilePhone: mobile,
  email,
  gender: sex === 'male' ? 1 : 2,
})
