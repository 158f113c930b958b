import { beforeEach, expect, test, vi } from 'vitest'
import { Bank } from './Bank'
import { personCalled } from './data/people'
import { signTabsOf } from './data/signTabs'
import type { BankKeys } from './keys'
import { documentsOf, mailboxOf } from './mailboxes'
import { findReadableText } from './rights'
import { isRunning, signingJobOf, startSigning } from './signingJobs'
import { listedTexts } from './signingLists'
import { promulgate, restoreText, stageOf, takeTurn, textsOf } from './texts'

vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T06:30') })

let bank: Bank
beforeEach(() => {
  bank = new Bank({} as BankKeys, 0)
})

const textOf = (id: number) => {
  const text = textsOf(bank).find((each) => each.id === id)
  if (!text) throw new Error(`There is no text ${id}`)
  return text
}
const idsIn = (userName: string, tab: number, state: number) =>
  listedTexts(bank, personCalled(userName), tab, state).map(({ text }) => text.id)

test.each([
  [9001, 'phuong.do', 1, -10, 0],
  [9002, 'phuong.do', 1, -99, 0],
  [9005, 'thuy.vu', 2, 0, 3],
  [9006, 'anna.b', 0, 2, 2],
  [9007, 'quan.trinh', 3, 10, 0],
  [9008, 'phuong.do', 1, -40, 4],
  [9009, 'phuong.do', 1, -80, 0],
  [9011, 'phuong.do', 1, -10, 0],
  [9013, 'thuy.vu', 0, 1, 1],
  [9015, 'hung.dinh', 1, -10, 0],
  [9021, 'tung.mac', 1, -70, 0],
  [9022, 'thuy.vu', 2, 0, 3],
])('text %i is in a list of %s: tab %i, part %i, state %i', (id, userName, tab, list, state) => {
  const person = personCalled(userName)
  const found = listedTexts(bank, person, tab, list).find(({ text }) => text.id === id)
  expect(found?.state).toBe(state)
  expect(findReadableText(bank, person, id)).toBe(found?.text)
  const [states] = signTabsOf(person).flatMap((each) => (each.id === tab ? [each.states] : []))
  expect(states?.map(([number]) => number)).toContain(list)
})

test('phuong.do has 45 texts to sign, others by authorisation, and has rejected none', () => {
  const own = idsIn('phuong.do', 1, -10)
  expect(own).toHaveLength(45)
  expect(idsIn('phuong.do', 7, -10).filter((id) => own.includes(id))).toEqual([])
  expect(idsIn('phuong.do', 7, -10)).toHaveLength(12)
  expect(idsIn('phuong.do', 1, -20)).toEqual([])
})

test('a signature passes the text on to the next person, but parallel signers wait for each other', () => {
  const text = textOf(9002)
  takeTurn(bank, text, personCalled('hung.dinh'), { comment: 'Đồng ý' })
  expect(idsIn('phuong.do', 1, -10)).not.toContain(9002)
  expect(() => takeTurn(bank, text, personCalled('hung.dinh'))).toThrow(
    expect.objectContaining({ code: '4001' }),
  )
  takeTurn(bank, text, personCalled('ha.duong'))
  expect(idsIn('phuong.do', 1, -10)).toContain(9002)
  expect(idsIn('hung.dinh', 1, -40)).toContain(9002)
  takeTurn(bank, text, personCalled('phuong.do'))
  expect(idsIn('thuy.vu', 2, 0)).toContain(9002)
  expect(idsIn('anna.b', 0, 3)).toContain(9002)
})

test('a rejected text returns to its author, and then to the person who rejected it', () => {
  const text = textOf(9011)
  takeTurn(bank, text, personCalled('phuong.do'), { isRejected: true, comment: ' Sai số ' })
  expect(idsIn('phuong.do', 1, -20)).toEqual([9011])
  expect(idsIn('anna.b', 0, 2)).toContain(9011)
  expect(idsIn('minh.hoang', 1, -99)).not.toContain(9011)
  restoreText(bank, text)
  expect(idsIn('phuong.do', 1, -10)).toContain(9011)
  expect(stageOf(text)).toBe('onItsWay')
})

test('for leaders, the list of their own texts comes last', () => {
  const tabs = signTabsOf(personCalled('tung.mac')).map(({ id }) => id)
  expect(tabs).toEqual([1, 5, 0])
  expect(signTabsOf(personCalled('quan.trinh'))[0]?.id).toBe(0)
})

test("a text doesn't wait for opinions", () => {
  const text = textOf(9021)
  takeTurn(bank, text, personCalled('hung.dinh'))
  expect(stageOf(text)).toBe('signed')
  takeTurn(bank, text, personCalled('tung.mac'), { kind: 'opinion', comment: 'ok' })
  expect(idsIn('tung.mac', 1, -80)).toContain(9021)
})

test('the receivers of a promulgated text find it as a new document on top of their list', () => {
  const document = promulgate(bank, textOf(9022), personCalled('thuy.vu'), {
    receivers: [personCalled('yen.chu')],
    code: '16/QĐ-KT',
  })
  const [first] = mailboxOf(bank, personCalled('yen.chu'))
  expect(first).toMatchObject({
    document: { title: document.title, code: '16/QĐ-KT' },
    readAt: null,
    folder: 1,
  })
  expect(documentsOf(bank)[0]).toBe(document)
  expect(idsIn('thuy.vu', 2, 4)).toContain(9022)
  expect(idsIn('anna.b', 0, 4)).toContain(9022)
})

test.each([
  ['anna.b', 9001, null],
  ['minh.hoang', 9001, null],
  ['quan.trinh', 9015, '1234'],
  ['hanh.ta', 9015, null],
  ['thuy.vu', 9001, null],
  ['phuong.do', 9003, '1234'],
  ['phuong.do', 9004, '4001'],
])('%s opens text %i: %s', (userName, id, code) => {
  const open = () => findReadableText(bank, personCalled(userName), id).id
  if (code) expect(open).toThrow(expect.objectContaining({ code }))
  else expect(open()).toBe(id)
})

test("signing a list takes twelve seconds, and a text that can't be signed any more counts as failed", () => {
  const person = personCalled('phuong.do')
  const texts = listedTexts(bank, person, 7, -10).map(({ text }) => text)
  startSigning(bank, person, texts)
  expect(() => startSigning(bank, person, texts)).toThrow()
  takeTurn(bank, texts[11] as (typeof texts)[0], person)
  vi.setSystemTime(Date.now() + 6100)
  bank.catchUp()
  expect(signingJobOf(bank, person)).toEqual({ count: 12, signed: 6, failed: 0 })
  vi.setSystemTime(Date.now() + 6100)
  bank.catchUp()
  expect(signingJobOf(bank, person)).toEqual({ count: 12, signed: 11, failed: 1 })
  expect(isRunning(signingJobOf(bank, person))).toBe(false)
  expect(idsIn('phuong.do', 7, -10)).toEqual([])
})
