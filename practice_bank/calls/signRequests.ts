import type { Bank } from '../Bank'
import { type Call, type Calls, limited, Refusal } from '../Call'
import type { Person } from '../data/Person'
import { findPerson } from '../data/people'
import { signOptions } from '../data/signOptions'
import { signInWay, signListWithDevice, ways } from '../deviceSignatures'
import { findReadableText } from '../rights'
import { startSigning } from '../signingJobs'
import { furtherStep } from '../signingLists'
import { restoreText, reviewFor, stageOf, takeTurn, turnOf } from '../texts'
import { isSignUq } from './categories'
import { signatureOf } from './signatures'
import { searchedTexts } from './signLists'
import { waysToSign } from './signText'

export const signRequestCalls: Calls = {
  /** People who have rejected a text can still sign it, until its author sends it again. */
  'sign/v1.0/approve': ({ bank, person, body }: Call<Signature>) => {
    const text = findReadableText(bank, person, body.textId)
    const isRejected = text.steps.some(
      (step) => step.person === person && step.state === 'rejected' && step.kind !== 'promulgation',
    )
    if (!isRejected) findOwnTurn(bank, person, body.textId)
    checkWay(waysToSign, body.signType)
    const option = signOptions.find(({ key }) => key === body.voteResult)
    if (!option) throw new Refusal('3636', 'Đ/c chưa chọn lựa chọn ký')
    if (option.required && !body.comment.trim()) {
      throw new Refusal('3737', `Với lựa chọn ký "${option.value}" bắt buộc phải nhập ý kiến`)
    }
    checkSignature(bank, person)
    const comment = limited(body.comment, longestComment)
    return signInWay(bank, person, body, { texts: [text], isMultiSign: false }, () => {
      if (isRejected) restoreText(bank, text)
      takeTurn(bank, text, person, { comment, detail: filesOf(body) })
    })
  },

  'sign/v1.0/reject': ({ bank, person, body }: Call<Rejection>) => {
    const { text } = findOwnTurn(bank, person, body.textId)
    if (!body.comment.trim()) throw new Refusal('3737', 'Bắt buộc phải nhập lý do từ chối')
    const comment = limited(body.comment, longestComment)
    takeTurn(bank, text, person, { isRejected: true, comment, detail: filesOf(body) })
  },

  /** Signs all texts or none. */
  'sign/v1.0/approve-multiple-sign': ({ bank, person, body }: Call<SignaturesOfTexts>) => {
    const { signType, textIds } = body
    if (textIds.some((id) => typeof id !== 'string')) throw new Refusal('400', '"textIds" must be texts')
    const texts = [...new Set(textIds)].map((id) => findOwnTurn(bank, person, Number(id)).text)
    checkWay(Object.values(ways), signType)
    checkSignature(bank, person)
    const comment = limited(body.comment, longestComment)
    const message = `${texts.length}/${texts.length} văn bản`
    const answer = signInWay(bank, person, body, { texts, isMultiSign: true }, () => {
      for (const text of texts) takeTurn(bank, text, person, { comment })
    })
    return answer ?? { errorCode: '000', message, reason: [], solution: [] }
  },

  'sign/v1.0/approve-all': ({ bank, person, body }: Call<SignaturesOfList>) => {
    if (!person.canApproveAll || !isSignUq(person)) {
      throw new Refusal('403', 'Đồng chí không được ký tất cả văn bản')
    }
    checkWay([ways.remote, ways.intrust], body.signType)
    checkSignature(bank, person)
    const search = { ...body, ...everything, tabId: body.processSign }
    const found = body.states.flatMap((state) => searchedTexts(bank, person, state, search))
    const texts = found.map(({ text }) => text).filter((text) => turnOf(text, person))
    if (texts.length === 0) throw new Refusal('404', 'Không còn văn bản nào chờ đồng chí ký')
    const turn = { comment: limited(body.comment, longestComment), isRejected: body.isReject }
    const most = texts.slice(0, body.dataSize)
    const sign = () => startSigning(bank, person, most, turn)
    if (body.signType === ways.intrust) signListWithDevice(bank, person, most.length, sign)
    else sign()
  },

  /** The author can arrange the signers after the current ones, and add signers, but not remove any. */
  'sign/v1.0/add-signers': ({ bank, person, body }: Call<SignerOrder>) => {
    const text = findReadableText(bank, person, body.textId)
    if (text.facts.author !== person || stageOf(text) !== 'onItsWay') {
      throw new Refusal('403', 'Chỉ người trình được cập nhật người ký của văn bản đang xử lý')
    }
    const waiting = text.steps.filter(({ kind, state }) => kind === 'signature' && state === 'toCome')
    const others = text.steps.filter((step) => !waiting.includes(step))
    const place = others.filter(({ kind }) => kind === 'signature').length
    const order = body.signerGroups.flatMap((group, index) => {
      const before = body.signerGroups.slice(0, index).flat().length
      const parallel = group.length > 1 ? place + before + 1 : null
      return group.map(({ empVhrId, textProcessId }) => {
        const known = waiting.find(({ id }) => id === textProcessId)
        const signer = findPerson(empVhrId)
        if (!signer || (textProcessId !== null && known?.person !== signer)) throw changed()
        if (!known && text.steps.some((step) => step.kind === 'signature' && step.person === signer)) {
          throw new Refusal('409', `${signer.fullName} đã có trong danh sách ký`)
        }
        return {
          ...(known ?? furtherStep(bank, text, { kind: 'signature', person: signer })),
          parallel,
        }
      })
    })
    if (waiting.some(({ id }) => !order.some((step) => step.id === id))) throw changed()
    if (new Set(order.map((step) => step.person)).size < order.length) throw changed()
    // Steps of other kinds keep their places. The signers fill the places of those who waited before. Further signers
    // come after the last signature.
    const last = text.steps.findLast(({ kind }) => kind === 'signature')
    const steps = text.steps.flatMap((step) => {
      const isWaiting = waiting.includes(step)
      const next = order.splice(0, step === last ? order.length : Number(isWaiting))
      return isWaiting ? next : [step, ...next]
    })
    text.steps.splice(0, text.steps.length, ...steps)
  },

  /** Asks colleagues to initial the text. If the person had to do that, the colleagues replace the person. */
  'sign/v1.0/transfer-user-sign': ({ bank, person, body }: Call<Handover>) => {
    const text = findReadableText(bank, person, body.textId)
    const own = turnOf(text, person) ?? reviewFor(text, person)
    if (!own) throw notNow()
    const present = text.steps.filter(({ kind }) => kind === 'flash').map((step) => step.person.id)
    const ids = body.userInfos.map(({ staffId }) => staffId)
    if (ids.length === 0) throw new Refusal('400', 'Chưa chọn người ký nháy')
    if (new Set([...present, ...ids]).size < present.length + ids.length) {
      throw new Refusal('409', 'Có người đã ở trong danh sách ký nháy')
    }
    const assignerComment = limited(body.comment, 2000)
    const steps = ids.map((id) => {
      const colleague = findPerson(id)
      if (!colleague) throw new Refusal('404', 'Không tìm thấy người ký nháy')
      return furtherStep(bank, text, {
        kind: 'flash',
        person: colleague,
        state: 'current',
        receivedAt: bank.now(),
        askedBy: person,
        detail: { assignerComment },
      })
    })
    text.steps.splice(text.steps.indexOf(own), own.kind === 'flash' ? 1 : 0, ...steps)
  },
}

/** The filters of a search that finds all texts. */
const everything = { areaIds: [], typeIds: [], importantMark: null, assistantIdV1: null }

function findOwnTurn(bank: Bank, person: Person, textId: number) {
  const text = findReadableText(bank, person, textId)
  const step = turnOf(text, person)
  if (!step) throw notNow()
  return { text, step }
}

const notNow = () => new Refusal('4001', 'Văn bản đã được xử lý hoặc chưa đến lượt đồng chí')

function checkWay(ways: readonly number[], signType: number) {
  if (!ways.includes(signType)) throw new Refusal('35', 'Văn bản không ký được bằng hình thức này')
}

function checkSignature(bank: Bank, person: Person) {
  if (!signatureOf(bank, person)) throw new Refusal('80', 'Đồng chí chưa có ảnh chữ ký')
}

const longestComment = 1900

/** Converts the files to the form in which a step stores them. */
function filesOf({ textId, files }: Rejection) {
  const kept = files.map(({ path, fileName: name, fileSize, fileEntryId }) => ({
    ...{ textId, path, name, fileSize, storage: 'comment' },
    filesCommentSignId: 900_000 + fileEntryId,
  }))
  return { files: kept }
}

const changed = () => new Refusal('4002', 'Danh sách người ký đã thay đổi. Vui lòng mở lại văn bản.')

interface Rejection {
  readonly textId: number
  readonly comment: string
  readonly files: readonly {
    readonly path: string
    readonly fileName: string
    readonly fileSize: number
    readonly fileEntryId: number
  }[]
}

interface Signature extends Rejection, Certificate {
  readonly signType: number
  readonly voteResult: number
}

/** The certificate of a signature, and the device that confirms it. */
interface Certificate {
  readonly deviceId: string | null
  readonly caInfoId: number | null
}

interface SignaturesOfTexts extends Certificate {
  readonly signType: number
  readonly comment: string
  readonly textIds: readonly string[]
}

interface SignaturesOfList {
  readonly signType: number
  readonly comment: string
  readonly processSign: number
  readonly isReject: boolean
  readonly fromDate: string
  readonly toDate: string
  readonly keyword: string
  readonly states: readonly number[]
  readonly priorities: readonly number[]
  readonly dataSize: number
}

interface SignerOrder {
  readonly textId: number
  readonly signerGroups: readonly (readonly {
    readonly empVhrId: number
    readonly textProcessId: number | null
  }[])[]
}

interface Handover {
  readonly textId: number
  readonly comment: string
  readonly userInfos: readonly { readonly staffId: number }[]
}
