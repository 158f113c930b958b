import { DocumentTab } from '../../src/services/documents/DocumentTab'
import type { Bank } from '../Bank'
import { type Call, type Calls, Refusal } from '../Call'
import { textIdOf } from '../data/documentSteps'
import type { PracticeDocument } from '../data/documents'
import type { Person } from '../data/Person'
import { deliveriesOf, removeDocument } from '../mailboxes'
import { missionsOf } from '../missions'
import { findReadableDocument } from '../rights'
import { transfersOf } from '../transfers'

export const documentActionCalls: Calls = {
  'document/v1.0/delete': ({ bank, person, body }: Call<{ documentIds: readonly number[] }>) => {
    const documents = [...new Set(body.documentIds)].map((id) => findReadableDocument(bank, person, id))
    for (const document of documents) refuseToDelete(bank, person, document)
    for (const document of documents) removeDocument(bank, document)
  },

  'document/v1.0/web/is-important': ({ bank, person, body }: Call<Marking>) => {
    for (const id of body.documentIds) {
      const document = findReadableDocument(bank, person, id)
      const deliveries = deliveriesOf(bank, person, document)
      if (!deliveries.some(({ folder }) => folder === DocumentTab.followed))
        throw refusal('403', 'Đồng chí không theo dõi văn bản này')
      for (const delivery of deliveries) delivery.isImportant = body.isImportant === 1
    }
  },

  /** A05 is a receiver outside the bank. People can only send it their own answers to letters from outside. */
  'document/v1.0/send-document': ({
    bank,
    person,
    body,
  }: Call<{ documentId: number; destination: number }>) => {
    const document = findReadableDocument(bank, person, body.documentId)
    const { isArrive, sendDestination, responseToCode } = document.detail ?? {}
    const isAnswer = isArrive === 0 && sendDestination === 1 && `${responseToCode ?? ''}`.trim() !== ''
    if (document.author !== person || !isAnswer || body.destination !== 2) {
      throw refusal('403', 'Văn bản không thuộc diện chuyển A05')
    }
  },
}

interface Marking {
  readonly documentIds: readonly number[]
  readonly isImportant: 0 | 1
}

const refusal = (code: string, message: string) => new Refusal(code, message, 400)

function refuseToDelete(bank: Bank, person: Person, document: PracticeDocument) {
  const { receivers, units, groups } = transfersOf(bank, document)
  if (document.author !== person || textIdOf(document) !== 0) {
    throw refusal('DOCUMENT_DELETE_VIOLATION', 'Đồng chí không được xóa văn bản này')
  }
  if (receivers.length + units.length + groups.length > 0) {
    throw refusal('DOCUMENT_ALREADY_TRANSFERRED', 'Văn bản đã được chuyển')
  }
  if (missionsOf(bank).some(({ origin }) => origin.documents.some(({ id }) => id === document.id))) {
    throw refusal('DOCUMENT_HAS_MISSION', 'Văn bản đã được giao nhiệm vụ')
  }
}
