import { expect, test } from 'vitest'
import { refusalOf } from '../src/network/refusalOf'
import type { StaffContact } from '../src/services/people/StaffContact'
import { SignImageRepository } from '../src/services/sign/SignImageRepository'
import { SigningRepository } from '../src/services/sign/SigningRepository'
import { SignRepository } from '../src/services/sign/SignRepository'
import type { SignaturesOfList } from '../src/services/sign/signRequests'
import { startTestBank } from './testBank'

const bank = startTestBank()
const sign = () => new SigningRepository()

const signature = { signType: 1, comment: 'ok', textId: 9011, voteResult: 2, files: [] }
const list: SignaturesOfList = {
  ...{ signType: 3, comment: '', processSign: 7, isReject: false, keyword: '', dataSize: 5 },
  ...{ fromDate: '2023-12-08', toDate: '2024-03-06', states: [-10], priorities: [-1] },
}

const codeOf = (signed: Promise<{ errorCode: string }>) =>
  signed.then(
    ({ errorCode }) => errorCode,
    (error) => refusalOf(error)?.code,
  )

test.each([
  ["somebody else's turn", 'minh.hoang', () => sign().approve(signature), '4001'],
  ['a promulgation', 'thuy.vu', () => sign().approve({ ...signature, textId: 9005 }), '4001'],
  ['a text that others read', 'quan.trinh', () => sign().approve({ ...signature, textId: 9015 }), '1234'],
  ["a way that isn't offered", 'phuong.do', () => sign().approve({ ...signature, signType: 2 }), '35'],
  ['no answer', 'phuong.do', () => sign().approve({ ...signature, voteResult: 0 }), '3636'],
  ['no comment', 'phuong.do', () => sign().approve({ ...signature, voteResult: 3, comment: ' ' }), '3737'],
  ['no signature', 'hung.dinh', () => sign().approve({ ...signature, textId: 9015 }), '80'],
  [
    'several texts, one of them signed already',
    'phuong.do',
    () => sign().approveMultipleSign({ signType: 3, comment: '', textIds: [9011, 9008] }),
    '4001',
  ],
  ['a list, without the right', 'minh.hoang', () => sign().approveAll(list), '403'],
  ['a list without a text', 'phuong.do', () => sign().approveAll({ ...list, keyword: 'xyz' }), '404'],
])('refused: %s', async (_, person, call, errorCode) => {
  await bank.signIn(person)
  expect(await codeOf(call())).toBe(errorCode)
})

test('people can still sign a text that they have rejected, but only once', async () => {
  await bank.signIn('phuong.do')
  expect(await codeOf(sign().reject({ textId: 9011, comment: 'Sai số', files: [] }))).toBe('000')
  expect(await codeOf(sign().approve(signature))).toBe('000')
  expect(await codeOf(sign().approve(signature))).toBe('4001')
})

test('a whole list is signed in the background, and only one list at a time', async () => {
  await bank.signIn('phuong.do')
  expect(await codeOf(sign().approveAll(list))).toBe('000')
  expect(await new SignRepository().getApprovalWaiting()).toMatchObject({ countTotal: 5, status: 0 })
  expect(await codeOf(sign().approveAll(list))).toBe('4002')
})

test('the author can rearrange the next signers, but not leave anybody out', async () => {
  await bank.signIn('thuy.vu')
  const signers = async () =>
    (await new SignRepository().getSignInfo({ textId: 9014, isBefore: false }))
      .approvalSign as readonly Signer[]
  const change = async (...signerGroups: readonly (readonly Signer[])[]) => {
    const groups = signerGroups.map((group) =>
      group.map(({ empVhrId, textProcessId }) => ({ empVhrId, textProcessId })),
    )
    try {
      await sign().addSigners({ textId: 9014, signerGroups: groups })
    } catch (error) {
      return refusalOf(error)?.code
    }
  }
  const [done, , first, second, third, last] = (await signers()) as Six
  const added = { empVhrId: 1001, textProcessId: null }
  expect(await change([first], [second], [third])).toBe('4002')
  expect(await change([first], [second], [third], [last], [{ ...done, textProcessId: null }])).toBe('409')
  expect(await change([second], [first, added], [third], [last])).toBeUndefined()
  const places = (await signers())
    .slice(2)
    .map(({ empVhrId, signLevelParallel }) => [empVhrId, signLevelParallel])
  expect(places).toEqual([
    [second.empVhrId, 3],
    [first.empVhrId, 4],
    [1001, 4],
    [third.empVhrId, 6],
    [last.empVhrId, 7],
  ])
})

type Six = readonly [Signer, Signer, Signer, Signer, Signer, Signer]

interface Signer {
  readonly empVhrId: number
  readonly textProcessId: number | null
  readonly signLevelParallel?: number | null
}

test('nobody can be asked twice to initial a text', async () => {
  await bank.signIn('hung.dinh')
  const handOver = (staffId: number) =>
    sign().transferUserSign({ textId: 9015, comment: '', userInfos: [{ staffId } as StaffContact] })
  await expect(handOver(1001)).rejects.toThrow()
  await handOver(1012)
  await expect(handOver(1012)).rejects.toThrow()
})

test('the detail of a text names the step to sign, even if the person also has to answer a question', async () => {
  await bank.signIn('hung.dinh')
  const userInfos = [{ staffId: 1006 } as StaffContact]
  await sign().transferUserSign({ textId: 9021, comment: '', userInfos })
  await bank.signIn('tung.mac')
  const detail = await new SignRepository().getSignDetail({ textId: 9021, isBefore: false })
  expect(detail).toMatchObject({ tabId: 5, stateSign: 0 })
})

test('people only see their own signature, and can replace it', async () => {
  const { user } = await bank.signIn('hung.dinh')
  const images = new SignImageRepository()
  await expect(images.getSignImages(1001)).rejects.toThrow()
  expect(await images.getSignImages(user.employeeId)).toEqual([])
  await images.uploadSignImage(new File(['picture'], 'a.png'))
  expect(await images.getSignImages(user.employeeId)).toMatchObject([
    { type: 1, base64Image: btoa('picture') },
  ])
})
