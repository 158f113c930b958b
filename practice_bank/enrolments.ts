import { createVerify, randomUUID } from 'node:crypto'
import { differenceInSeconds } from 'date-fns'
import type { Bank } from './Bank'
import { type Call, type Calls, envelope, Refusal, Reply } from './Call'
import type { Person } from './data/Person'

/**
 * The registration of a device's key. The person types a one-time password, then the device signs a challenge with its
 * new key.
 */
interface Enrolment {
  sentAt: Date
  triesLeft: number
  answer: { readonly challenge: string; readonly publicKey: string } | null
  /** Called when the device has proved that it has the key. */
  finish(publicKey: string): unknown
}

/** Sends the one-time password. This replaces an earlier enrolment of the person. */
export function beginEnrolment(bank: Bank, person: Person, finish: Enrolment['finish']) {
  enrolmentsOf(bank).set(person, { sentAt: bank.now(), triesLeft: tries, answer: null, finish })
}

export function sendPasswordAgain(bank: Bank, person: Person) {
  Object.assign(enrolmentOf(bank, person), { sentAt: bank.now() })
}

/** Returns the challenge that the device has to sign, as plain text. */
export function checkPassword(bank: Bank, person: Person, { otp, publicKey }: TypedPassword) {
  const enrolment = enrolmentOf(bank, person)
  if (enrolment.triesLeft === 0) throw new Refusal('ICA-07', 'Đồng chí đã nhập sai mã OTP 5 lần')
  if (differenceInSeconds(bank.now(), enrolment.sentAt) > secondsToAnswer) {
    throw new Refusal('ICA-06', 'Mã OTP đã hết hạn')
  }
  if (otp !== oneTimePassword) {
    enrolment.triesLeft -= 1
    throw new Refusal('ICA-05', 'Mã OTP không đúng')
  }
  const challenge = randomUUID()
  enrolment.answer = { challenge, publicKey }
  return new Reply(envelope(challenge))
}

export interface TypedPassword {
  readonly otp: string
  readonly publicKey: string
}

export function finishEnrolment(bank: Bank, person: Person, challengeResponse: string) {
  const { answer, finish } = enrolmentOf(bank, person)
  if (!answer || !hasSigned(answer.publicKey, answer.challenge, challengeResponse)) throw wrongKey()
  enrolmentsOf(bank).delete(person)
  return finish(answer.publicKey)
}

/** Whether the response is the challenge, signed with the private key that belongs to `publicKey`. */
export function hasSigned(publicKey: string, challenge: string, response: string) {
  const key = { key: Buffer.from(publicKey, 'base64'), format: 'der', type: 'spki' } as const
  return createVerify('sha256').update(challenge).verify(key, Buffer.from(response, 'base64'))
}

export const wrongKey = () => new Refusal('ICA-18', 'ICA-18')

/** How long one-time passwords and requests to sign are valid. */
export const secondsToAnswer = 180

/** This password is always right, for everybody. */
export const oneTimePassword = '123456'

const tries = 5

function enrolmentOf(bank: Bank, person: Person) {
  const enrolment = enrolmentsOf(bank).get(person)
  if (!enrolment) throw new Refusal('ICA-04', 'Không có yêu cầu đăng ký nào')
  return enrolment
}

const enrolmentsOf = (bank: Bank) => bank.keep('enrolments', () => new Map<Person, Enrolment>())

/**
 * Makes these calls refuse like the certificate services: the reply has the status 200, and the reason is in its
 * `data`. The reason is plain text, or an envelope as JSON text.
 */
export const refusingInData = (calls: Calls, form: 'text' | 'envelope'): Calls =>
  Object.fromEntries(
    Object.entries(calls).map(([path, handle]) => [
      path,
      async (call: Call<never>) => {
        try {
          return await handle(call)
        } catch (error) {
          if (!(error instanceof Refusal)) throw error
          const { code: errorCode, message } = error
          const data = form === 'text' ? message : JSON.stringify({ errorCode, message })
          return new Reply(envelope(data, { errorCode }))
        }
      },
    ]),
  )
