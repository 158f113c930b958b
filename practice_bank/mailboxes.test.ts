import { beforeEach, expect, test } from 'vitest'
import { Bank } from './Bank'
import { personCalled } from './data/people'
import type { BankKeys } from './keys'
import { deliver, documentsOf, mailboxOf, removeDocument } from './mailboxes'
import { findReadableDocument } from './rights'

let bank: Bank
beforeEach(() => {
  bank = new Bank({} as BankKeys, 0)
})

const fixedIn = (userName: string) =>
  mailboxOf(bank, personCalled(userName)).flatMap(({ document: { id }, folder }) =>
    id < 6000 ? `${id} in ${folder}` : [],
  )
const documentOf = (id: number) => findReadableDocument(bank, personCalled('thuy.vu'), id)

test('documents with fixed ids are on top of the lists that their table names', () => {
  expect(fixedIn('quan.trinh')).toEqual([
    '5005 in 1',
    '5006 in 1',
    '5051 in 1',
    '5052 in 1',
    '5053 in 1',
    '5053 in 1',
  ])
  expect(fixedIn('anna.b')).toContain('5015 in 7')
  expect(fixedIn('thuy.vu')).toEqual(expect.arrayContaining(['5001 in 1', '5007 in 2', '5021 in 1']))
  const ids = mailboxOf(bank, personCalled('quan.trinh')).map(({ id }) => id)
  expect(new Set(ids).size).toBe(ids.length)
})

test('the receiver of a document finds it unread on top of the list, and may read it', () => {
  const [sender, receiver] = [personCalled('thuy.vu'), personCalled('hung.dinh')]
  const document = documentOf(5008)
  const open = () => findReadableDocument(bank, receiver, 5008)
  expect(open).toThrow(expect.objectContaining({ code: '1234', status: 200 }))
  deliver(bank, document, { from: sender, to: receiver })
  expect(open()).toBe(document)
  expect(mailboxOf(bank, receiver)[0]).toMatchObject({ document, sender, folder: 1, readAt: null })
})

test('a removed document disappears from all lists, even from those that nobody has opened yet', () => {
  removeDocument(bank, documentOf(5021))
  expect(fixedIn('thuy.vu')).not.toContain('5021 in 1')
  expect(fixedIn('anna.b')).not.toContain('5021 in 1')
  expect(documentsOf(bank).some(({ id }) => id === 5021)).toBe(false)
})
