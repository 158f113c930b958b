import type { Bank } from './Bank'
import { Refusal } from './Call'
import { certificatesOf, findCertificate, type PracticeCertificate, sealsOf } from './certificates'
import { beginCloudSignature } from './cloudAuthority'
import type { Person } from './data/Person'
import type { PracticeText } from './data/PracticeText'
import { takeTurn, textsOf, turnOf } from './texts'
import { beginVerification, type VerificationRequest, vietnamTimeOf } from './verifications'

// Some signatures need a confirmation on a device. Until it comes, the texts stay at their step.

export const ways = { normal: 1, simCard: 2, remote: 3, cloud: 5, intrust: 6 }

interface Wanted {
  readonly signType: number
  readonly deviceId: string | null
  readonly caInfoId: number | null
}

/**
 * Signs these texts. If a device has to confirm the signature, this returns what the device needs, and signs the texts
 * later.
 */
export function signInWay(
  bank: Bank,
  person: Person,
  { signType, deviceId, caInfoId }: Wanted,
  { texts, isMultiSign }: { readonly texts: readonly PracticeText[]; readonly isMultiSign: boolean },
  sign: () => void,
) {
  const title = texts.map(({ facts }) => facts.title).join(', ')
  if (signType === ways.cloud) {
    const textId = isMultiSign ? null : (texts[0]?.id ?? null)
    return beginCloudSignature(bank, person, { textId, title, count: texts.length, deviceId }, sign)
  }
  if (signType !== ways.intrust) return sign()

  const certificate = findCertificate(bank, person, (each) => each.caInfoId === caInfoId)
  const isBound = certificate.devices.some(({ told }) => told.deviceId === deviceId)
  if (!isBound) return { errorCode: '000', message: '', reason: [], solution: [], signWithDevice: 1 }
  const request = askDevice(bank, person, certificate, {
    channel: ownChannel,
    content: title,
    isMultiSign,
    run: sign,
  })
  return {
    errorCode: '000',
    message: '',
    reason: [],
    solution: [],
    challenge: request.challenge,
    traceId: request.traceId,
    createDate: vietnamTimeOf(request.createdAt),
    signWithDevice: 2,
    isMultiSign: Number(isMultiSign),
  }
}

/** The `channel` of requests that begin in this application. */
export const ownChannel = 'Tessel'

const askDevice = (
  bank: Bank,
  person: Person,
  { number: certNumber, caInfoId, devices }: PracticeCertificate,
  asked: Pick<VerificationRequest, 'channel' | 'content' | 'isMultiSign' | 'run'>,
  age?: number,
) => beginVerification(bank, person, { ...asked, kind: 'sign', certNumber, caInfoId, devices }, age)

/**
 * Signs a whole list, once the person has confirmed this on a device. The request reaches the device as a push message,
 * because the page doesn't wait for the confirmation.
 */
export function signListWithDevice(bank: Bank, person: Person, count: number, sign: () => void) {
  const certificate = certificatesOf(bank, person).find(({ devices }) =>
    devices.some(({ publicKey }) => publicKey !== null),
  )
  if (!certificate) throw new Refusal('35', 'Đồng chí chưa có thiết bị nào gắn với chứng thư')
  const content = `${count} văn bản`
  pushRequest(
    bank,
    person,
    askDevice(bank, person, certificate, { channel: 'Danh sách', content, isMultiSign: true, run: sign }),
  )
}

// ---- begun in another application ----

/** For tests and the try-out page: `age` seconds ago, the person began to sign or seal in another application. */
interface BegunElsewhere {
  readonly person: Person
  readonly kind: 'sign' | 'seal' | 'cloud'
  readonly isMultiSign?: boolean
  readonly age?: number
}

export function beginElsewhere(bank: Bank, { person, kind, isMultiSign = false, age = 0 }: BegunElsewhere) {
  const texts = textsOf(bank)
    .filter((text) => turnOf(text, person))
    .slice(0, isMultiSign ? 2 : 1)
  const content = texts.map(({ facts }) => facts.title).join(', ') || 'Công văn gửi đối tác'
  const run = () => {
    for (const text of texts) takeTurn(bank, text, person)
  }
  if (kind === 'cloud') {
    const textId = texts[0]?.id ?? null
    beginCloudSignature(bank, person, { textId, title: content, count: texts.length, deviceId: null }, run)
    return pushTo(bank, person, {
      feature_id: 'xac_nhan_ky_duyet',
      text_id: textId ?? 0,
      time_stamp: bank.now().getTime() - age * 1000,
      title: content,
      content: 'Xác nhận ký duyệt',
    })
  }
  const channel = 'Web'
  if (kind === 'seal') {
    const seal = sealsOf(bank, person).find(({ devices }) => devices.some(({ publicKey }) => publicKey))
    const own = seal ?? sealsOf(bank, person)[0]
    if (!own) throw new Refusal('404', 'This person has no seal', 400)
    const { serial: certNumber, devices } = own
    const asked = {
      kind,
      channel,
      content,
      isMultiSign: false,
      certNumber,
      caInfoId: null,
      devices,
      run() {},
    }
    return pushRequest(bank, person, beginVerification(bank, person, asked, age))
  }
  const certificates = certificatesOf(bank, person).filter(({ authority }) => authority === 'intrust')
  const certificate =
    certificates.find(({ devices }) => devices.some(({ publicKey }) => publicKey)) ?? certificates[0]
  if (!certificate) throw new Refusal('404', 'This person has no certificate of Intrust', 400)
  pushRequest(bank, person, askDevice(bank, person, certificate, { channel, content, isMultiSign, run }, age))
}

function pushRequest(bank: Bank, person: Person, request: VerificationRequest) {
  const isSeal = request.kind === 'seal'
  pushTo(bank, person, {
    feature_id: isSeal ? 'xac_thuc_dong_dau' : 'van_ban_cho_xac_thuc',
    trace_id: request.traceId,
    channel: request.channel,
    challenge: request.challenge,
    content: request.content,
    user_ad: person.userName,
    create_date: vietnamTimeOf(request.createdAt),
    is_multi_sign: Number(request.isMultiSign),
    certNumber: request.certNumber,
    title: isSeal ? 'Xác thực đóng dấu' : 'Xác thực ký',
  })
}

const pushTo = (bank: Bank, person: Person, body: object) =>
  bank.push({ body: JSON.stringify({ ...body, receiver_id: person.id }) })
