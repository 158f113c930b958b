import type { Bank } from '../Bank'
import { type Call, type Calls, Refusal } from '../Call'
import type { Person } from '../data/Person'
import { png } from '../data/png'

/** The pictures of signatures. People can only see and replace their own. */
export const signatureCalls: Calls = {
  'sign/v1.0/web/sign-image': ({ bank, person, body }: Call<{ employeeId: number }>) => {
    if (body.employeeId !== person.id) throw new Refusal('403', 'Đồng chí chỉ được xem chữ ký của mình')
    const picture = signatureOf(bank, person)
    return picture ? [{ ...values, staffId: person.id, base64Image: picture.toString('base64') }] : []
  },

  'sign/v1.0/web/upload-sign-image': async ({ bank, person, body }: Call<FormData | null>) => {
    const file = body?.get('files')
    if (!file || typeof file === 'string') throw new Refusal('400', 'Không có file nào được gửi lên', 400)
    signaturesOf(bank).set(person, Buffer.from(await file.arrayBuffer()))
  },
}

const values = {
  staffImageSignId: 1,
  name: 'anh1.png',
  path: '/signature/anh1.png',
  fromDateActive: '2024-01-02T08:00:00',
  status: 1,
  type: 1,
}

/** Undefined for one leader, who has no signature yet. */
export function signatureOf(bank: Bank, person: Person) {
  const uploaded = signaturesOf(bank).get(person)
  return uploaded ?? (person.userName === 'hung.dinh' ? undefined : drawSignature(person.id))
}

const signaturesOf = (bank: Bank) => bank.keep('signatures', () => new Map<Person, Buffer>())

/** Draws a wavy line that is different for each person. */
const drawSignature = (personId: number) =>
  png({ width: 260, height: 174 }, (x, y) => {
    const height = 87 + 38 * Math.sin(x / (9 + (personId % 7))) * Math.cos(x / (23 + (personId % 5)))
    return x > 30 && x < 230 && Math.abs(y - height) < 4 ? [20, 30, 120] : [255, 255, 255]
  })
