import { randomUUID } from 'node:crypto'
import { differenceInSeconds, subDays, subSeconds } from 'date-fns'
import type { Bank } from './Bank'
import { Refusal } from './Call'
import type { KeyDevice } from './certificates'
import { holdingOf } from './data/certificates'
import type { Person } from './data/Person'
import { hasSigned, secondsToAnswer, wrongKey } from './enrolments'

/**
 * A signature or seal that a person has begun, in this application or another one. A device with the right key has to
 * confirm it.
 */
export interface VerificationRequest {
  readonly traceId: string
  readonly challenge: string
  readonly kind: 'sign' | 'seal'
  readonly channel: string
  readonly content: string
  readonly certNumber: string
  readonly caInfoId: number | null
  readonly isMultiSign: boolean
  readonly createdAt: Date
  /** 0 waits, 1 is confirmed, 2 rejected. */
  status: 0 | 1 | 2
  /** The devices that can confirm the request. */
  readonly devices: readonly KeyDevice[]
  /** Called when the request is confirmed. */
  run(): void
}

type Begun = Omit<VerificationRequest, 'traceId' | 'challenge' | 'createdAt' | 'status'>

/** Adds a request that is `age` seconds old. */
export function beginVerification(bank: Bank, person: Person, begun: Begun, age = 0) {
  const request: VerificationRequest = {
    ...begun,
    traceId: randomUUID(),
    challenge: randomUUID(),
    createdAt: subSeconds(bank.now(), age),
    status: 0,
  }
  verificationsOf(bank, person).unshift(request)
  return request
}

export interface Answer {
  readonly traceId: string
  readonly challengeResponse: string
  /** 1 confirms, 0 rejects. */
  readonly status: 0 | 1
  /** Not needed for seals. */
  readonly deviceId?: string
}

/** Confirms or rejects a request. This works only once, and only within `secondsToAnswer`. */
export function answerVerification(bank: Bank, person: Person, answer: Answer, kind: Begun['kind']) {
  const request = verificationsOf(bank, person).find((each) => each.traceId === answer.traceId)
  if (!request || request.kind !== kind) throw new Refusal('404', 'Không tìm thấy yêu cầu xác thực')
  if (request.status !== 0) throw new Refusal('409', 'Yêu cầu đã được xử lý')
  if (statusOf(bank, request) === overdue) throw new Refusal('408', 'Yêu cầu đã hết hiệu lực')
  if (answer.status === 0) {
    request.status = 2
    return request
  }
  const { challenge, devices } = request
  const isRight = devices.some(
    ({ publicKey, told }) =>
      publicKey !== null &&
      (kind === 'seal' || told.deviceId === answer.deviceId) &&
      hasSigned(publicKey, challenge, answer.challengeResponse),
  )
  if (!isRight) throw wrongKey()
  request.run()
  request.status = 1
  return request
}

const overdue = 3

/** Returns the status. A request that isn't answered within `secondsToAnswer` counts as overdue. */
export const statusOf = (bank: Bank, { status, createdAt }: VerificationRequest) =>
  status === 0 && differenceInSeconds(bank.now(), createdAt) > secondsToAnswer ? overdue : status

/** The newest first. */
export const verificationsOf = (bank: Bank, person: Person) =>
  bank.keep(`verifications of ${person.id}`, () =>
    Array.from(
      { length: holdingOf(person).confirmedRequests ?? 0 },
      (_, index): VerificationRequest => ({
        traceId: `confirmed-${index}`,
        challenge: '',
        kind: index % 3 === 0 ? 'seal' : 'sign',
        channel: 'Web',
        content: `Công văn số ${450 - index}/CV-VP`,
        certNumber: '',
        caInfoId: null,
        isMultiSign: false,
        createdAt: subDays(bank.now(), index + 1),
        status: 1,
        devices: [],
        run() {},
      }),
    ),
  )

/** "2024-03-05T14:07:00", as clocks in Vietnam show it, wherever the bank runs. */
export const vietnamTimeOf = (date: Date) =>
  new Date(date.getTime() + 7 * 3_600_000).toISOString().slice(0, 19)
