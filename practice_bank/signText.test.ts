import { expect, test } from 'vitest'
import { refusalOf } from '../src/network/refusalOf'
import { SignRepository } from '../src/services/sign/SignRepository'
import { startTestBank } from './testBank'

const bank = startTestBank()
const opened = (textId: number, isBefore = false) => ({ textId, isBefore })
const codeOf = async (call: Promise<unknown>) => refusalOf(await call.catch((error) => error))?.code

test('the detail tells in which list and state the person has the text, and how far the text has come', async () => {
  const rows = [
    ['phuong.do', 9001, 1, 0, 'Chờ ký', 1],
    ['phuong.do', 9008, 1, 4, 'Đã ký', 1],
    ['thuy.vu', 9005, 2, 3, 'Chờ ban hành', 3],
    ['anna.b', 9006, 0, 2, 'Bị từ chối', 2],
    ['quan.trinh', 9007, 3, 0, 'Chờ xét duyệt', 1],
    ['anna.b', 9015, 5, 4, 'Đang xử lý', 1],
  ] as const
  for (const [person, textId, tabId, stateSign, textState, state] of rows) {
    await bank.signIn(person)
    const detail = await new SignRepository().getSignDetail(opened(textId))
    expect(detail).toMatchObject({ textId, tabId, state, stateSign, textState, mediaType: 0 })
  }
})

test('no call shows texts of others, or hidden comments', async () => {
  await bank.signIn('phuong.do')
  const sign = new SignRepository()
  expect(await codeOf(sign.getSignDetail(opened(9003)))).toBe('1234')
  expect(await codeOf(sign.getSignDetail(opened(9004)))).toBe('4001')
  const calls = await Promise.allSettled([
    sign.getSignInfo(opened(9003)),
    sign.getDetailAttachments(opened(9003, true)),
    sign.getWebSignInfo(9003),
    sign.getAdditionalRequestHistory(9003),
    sign.getRequestCaTypes([9001, 9003]),
    sign.getTextDetail(9003),
    sign.pushNotification(9001),
    sign.markImportant(9001),
  ])
  expect(calls.filter(({ status }) => status === 'fulfilled')).toEqual([])
  const { approvalSign } = await sign.getSignInfo(opened(9001))
  expect(approvalSign.filter(({ hasCommentHidden }) => hasCommentHidden)).toMatchObject([{ textComment: '' }])
  expect(approvalSign.map(({ signLevelParallel }) => signLevelParallel)).toEqual([null, 1, null, 1, 2])
})

const classification = {
  ...{ promulgateId: 301, isAutoPromulgate: false, textId: 9001, priorityId: 5, userUpdatePriority: 1008 },
  ...{ cvPriorityReasonId: null, reasonSla: 'Gấp', areaId: 2, securityTypeId: 2, typeId: 2, code: 'QĐ' },
  ...{ levelId: 2, promulgateTypeId: 5, promulgatorId: 301, typeBookPromulgateId: 21 },
}

test('the detail contains a new classification and a new mark', async () => {
  await bank.signIn('phuong.do')
  const sign = new SignRepository()
  await expect(sign.updateDetail({ ...classification, isAutoPromulgate: true })).rejects.toThrow()
  await expect(sign.updateDetail({ ...classification, textId: 9011 })).rejects.toThrow()
  await sign.updateDetail(classification)
  expect(await sign.getSignDetail(opened(9001))).toMatchObject({
    ...{ priorityId: 5, reasonSla: 'Gấp', code: 'QĐ', typeBookPromulgateId: 21, autoPromulgateText: false },
    ...{ securityType: { stypeId: 2 }, area: { areaId: 2 }, documentType: { typeId: 2 } },
  })
  expect((await sign.getTextDetail(9001)).defaultReasonSla).toBe('Gấp')

  expect((await sign.getSignDetail(opened(9001))).isEditText).toBe(true)

  await bank.signIn('quan.trinh')
  const others = new SignRepository()
  expect((await others.getSignDetail(opened(9001))).isEditText).toBe(false)
  await expect(others.updateDetail(classification)).rejects.toThrow()
  await others.markImportant(9007)
  expect((await others.getSignDetail(opened(9007))).importantMark).toBe(1)
})

test('only its author can send a rejected text again, and only once', async () => {
  await bank.signIn('tung.mac')
  await expect(new SignRepository().restoreText(9006)).rejects.toThrow()
  await bank.signIn('anna.b')
  const sign = new SignRepository()
  await sign.restoreText(9006)
  expect(await sign.getSignDetail(opened(9006))).toMatchObject({ state: 1, textState: 'Đang xử lý' })
  expect(await codeOf(sign.restoreText(9006))).toBe('1')
})
