import { describe, expect, test } from 'vitest'
import { DetailSignModel, SignPerson } from '../../../services/sign/DetailSignModel'
import { DigitalSignBodyParams } from '../../../services/sign/DigitalSignBodyParams'
import { SignConfiguration, SignOptionChoice } from '../../../services/sign/SignConfiguration'
import { SessionStore } from '../../../state/Session'
import { allowedWays, answersFor, canRejectHere, confirmLabelOf, firstWay, titleOf, wayFor } from './ToSign'

const me = 8
const mine = { signFinalEmp: new SignPerson({ employeeId: me }), state: 0, stateSign: 0 }
const textToSign = (detail: Partial<DetailSignModel> = {}, others = {}) => ({
  ...{
    detail: new DetailSignModel(detail),
    type: 1,
    userProcessState: 0,
    files: null,
    requestCaTypes: [],
    isReject: false,
  },
  ...others,
})
const ticked = { type: 4, textIds: [7, 9], signType: 0 }
const list = { search: new DigitalSignBodyParams(), count: 12, hasGrown: async () => false }

describe('the last signer can reject a text in the form for signing', () => {
  test.each([
    ['that waits for the signature', mine, {}, true, true],
    ["somebody else's", { ...mine, signFinalEmp: new SignPerson({ employeeId: 9 }) }, {}, false, false],
    ['rejected already', { ...mine, state: 2, stateSign: 2 }, {}, false, false],
    ['for a flash signature', { ...mine, tabId: 5 }, {}, false, true],
    ['that nobody may reject', { ...mine, rejectEnable: false }, {}, false, false],
    ['in another list', mine, { type: 3 }, false, false],
    ['in the form for rejections', mine, { isReject: true }, false, false],
  ])('a text %s', (_, detail, others, onPhone, onTablet) => {
    const toSign = textToSign(detail, others)
    expect([canRejectHere(toSign, 'phone', me), canRejectHere(toSign, 'tablet', me)]).toEqual([
      onPhone,
      onTablet,
    ])
  })
})

test.each([
  [textToSign({ stateSign: 0 }), 'sign_title', 'sign_title'],
  [textToSign({ stateSign: 8 }, { userProcessState: 2, type: 4 }), 're_sign', 're_sign'],
  [textToSign({ stateSign: 2 }, { type: 5 }), 'flash_sign', 're_sign'],
  [textToSign({ stateSign: 0 }, { type: 9 }), 'confirm', 'confirm'],
  [textToSign({ state: 4, stateSign: 0 }), null, 'sign_title'],
  [textToSign({ state: 4, stateSign: 4 }, { isReject: true }), 'reject', 'reject'],
  [ticked, 'sign_all', 'sign_all'],
  [{ ...list, isReject: true }, 'reject_all', 'reject_all'],
])('the label of the main button', (toSign, onPhone, onTablet) => {
  expect([confirmLabelOf(toSign, 'phone'), confirmLabelOf(toSign, 'tablet')]).toEqual([onPhone, onTablet])
})

test.each([
  [textToSign(), 'sign_electric'],
  [textToSign({}, { isReject: true }), 'reject'],
  [list, 'sign_all_popup'],
])('the title of the form', (toSign, title) => {
  expect(titleOf(toSign)).toBe(title)
})

test('finds the answers for a text: by kind and area, by kind, by area, or the usual ones', () => {
  const answersOf = (signType: number | null, areaId: number | null, value: string) =>
    new SignConfiguration({ signType, areaId, signOption: [new SignOptionChoice({ value })] })
  const usual = answersOf(null, null, 'usual')
  const all = [answersOf(7, 1, 'A'), answersOf(7, 2, 'B'), answersOf(6, 3, 'C'), usual]
  const answer = (typeId: number, areaId: number, configurations = all) =>
    answersFor(configurations, new DetailSignModel({ typeId, areaId }))[0]?.value
  expect([answer(7, 2), answer(7, 9), answer(5, 3), answer(5, 9)]).toEqual(['B', 'A', 'C', 'usual'])
  expect(answer(5, 9, [answersOf(0, 4, 'zero'), usual])).toBe('zero')
  expect(answer(5, 9, [])).toBeUndefined()
})

test('offers the ways that suit the text, and prefers the last choice', () => {
  expect(allowedWays(textToSign(), [])).toEqual([3, 1, 2, 5])
  expect(allowedWays(textToSign({}, { requestCaTypes: [1, 3] }), [1, 2])).toEqual([1])
  expect(wayFor(textToSign({}, { requestCaTypes: [1, 3] }), 2, [])).toBe(3)
  expect(wayFor(textToSign({}, { requestCaTypes: [7] }), 1, [])).toBeNull()
  expect([allowedWays(ticked, []), allowedWays({ ...ticked, signType: 1 }, [])]).toEqual([[3, 5], [5]])
  expect([
    firstWay(textToSign(), -1),
    firstWay(textToSign(), 3),
    firstWay(ticked, 3),
    firstWay(list, 5),
  ]).toEqual([1, 3, 5, 3])
})

test("only the bank's own staff can sign with Intrust", () => {
  SessionStore.current.accountType = 'bank'
  expect(allowedWays(textToSign(), [])).toEqual([3, 6, 1, 2, 5])
  expect([allowedWays(ticked, []), allowedWays(list, [])]).toEqual([
    [3, 6, 5],
    [3, 6],
  ])
  SessionStore.begin()
})
