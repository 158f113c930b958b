import type { Bank } from '../Bank'
import { type Call, type Calls, limited, Refusal } from '../Call'
import type { Person } from '../data/Person'
import { findReadableText } from '../rights'
import { promulgate, takeTurn, turnOf } from '../texts'
import { documentValues } from './documents'

/** The initial values of the form that promulgates a signed text. */
export const promulgationFormCalls: Calls = {
  'text/v1.0/promulgate-info': ({ bank, person, body }: Call<{ textId: number }>) => {
    const { facts, detail } = findTextToPromulgate(bank, person, body.textId)
    return {
      textId: body.textId,
      title: facts.title,
      description: facts.content,
      priorityId: facts.priorityId,
      cvPriorityReasonId: detail.cvPriorityReasonId ?? null,
      typeId: facts.typeId,
      areaId: facts.areaId,
      listPublicCorpusId: [200, 300],
    }
  },
}

/** The clerk in charge promulgates a signed text as a document, or refuses to. */
export const promulgationCalls: Calls = {
  /** Each unit has one book. Clerks get the books of their units. */
  'document/v1.0/get-document-book': ({ person }) =>
    person.roles
      .filter(({ code }) => code === 'VT')
      .map(({ unit }, index) => ({
        sysOrganizationId: unit.id,
        path: unit.path,
        name: unit.name,
        pathName: unit.pathName,
        order: index + 1,
        incomingNumber: 340 + index,
      })),

  'document/v1.0/get-register-number': ({ bank, body }: Call<{ orgId: number; securityType: number }>) =>
    `${nextNumbersOf(bank).get(body.securityType) ?? 1}`,

  'document/v1.0/promulgate-manual': ({ bank, person, body }: Call<Promulgation>) => {
    const text = findTextToPromulgate(bank, person, body.textId)
    const { code, typeId, areaId, priorityId } = body
    const texts = { title: limited(body.title, 500), content: limited(body.description, 1900) }
    const values = { ...texts, code: limited(code, 100), typeId, areaId, priorityId }
    if (!/^\d{1,9}$/.test(body.registerNumber)) throw new Refusal('400', 'Số văn bản không hợp lệ', 400)
    const comment = limited(body.opinionPromulgate, 500)
    const document = promulgate(bank, text, person, { ...values, securityId: body.sTypeId, comment })
    nextNumbersOf(bank).set(body.sTypeId, Number(body.registerNumber) + 1)
    return documentValues(document)
  },

  'document/v1.0/reject-promulgate': ({ bank, person, body }: Call<Rejection>) => {
    const text = findTextToPromulgate(bank, person, body.textId)
    const comment = limited(body.reasonReject, 2000)
    takeTurn(bank, text, person, { kind: 'promulgation', isRejected: true, comment })
  },
}

function findTextToPromulgate(bank: Bank, person: Person, textId: number) {
  const text = findReadableText(bank, person, textId)
  if (!turnOf(text, person, 'promulgation')) {
    throw new Refusal('403', 'Đồng chí không được giao ban hành văn bản này', 400)
  }
  return text
}

/** The next register number for each security type. */
const nextNumbersOf = (bank: Bank) =>
  bank.keep(
    'register numbers',
    () =>
      new Map([
        [1, 16],
        [2, 27],
      ]),
  )

interface Promulgation {
  readonly textId: number
  readonly title: string
  readonly description: string
  readonly registerNumber: string
  readonly code: string
  readonly typeId: number
  readonly sTypeId: number
  readonly areaId: number
  readonly priorityId: number
  readonly opinionPromulgate: string | null
}

interface Rejection {
  readonly textId: number
  readonly reasonReject: string
}
