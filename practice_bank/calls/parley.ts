import type { Bank } from '../Bank'
import { type Call, type Calls, Refusal, Reply } from '../Call'
import type { Person } from '../data/Person'
import { type ParleyItem, parleyItems } from '../data/parleyItems'
import { parleyPicture } from '../data/parleyPicture'
import { findPerson } from '../data/people'
import { portrait } from '../data/portrait'
import { timeOf } from '../dates'
import { type AskedPart, contentOfFile, openFile, readPart } from '../files'
import { pageOf } from '../paging'

/** The service of Parley, the sibling product. Its answers have no envelopes. */
export const parleyCalls: Calls = {
  'user/v1.0/detail-user': ({ bank, person }) => {
    const unread = itemsOf(bank).filter(({ id }) => !readBy(bank, person).has(id))
    const count = (kind: ParleyItem['kind']) => unread.filter((item) => item.kind === kind).length
    return new Reply({ initiativeNotRead: count('initiative'), opinionNotRead: count('opinion') })
  },

  'parley/v1.0/items': ({ bank, person, query }) => {
    const id = Number(query.get('id'))
    const items = id ? [findItem(bank, id)] : itemsOf(bank)
    return new Reply(pageOf(items, query, (item) => shown(bank, person, item)))
  },

  'parley/v1.0/read': ({ bank, person, query }) => {
    readBy(bank, person).add(findItem(bank, Number(query.get('id'))).id)
    return new Reply({})
  },

  'parley/v1.0/create': ({ bank, person, body }: Call<FormData>) => {
    const [title, content] = [body.get('title'), body.get('content')]
    if (typeof title !== 'string' || title.trim() === '') throw new Refusal('400', 'Tiêu đề còn trống', 400)
    const files = body.getAll('files').filter((part) => typeof part !== 'string')
    const items = itemsOf(bank)
    const item: ParleyItem = {
      id: items.length + 1,
      kind: 'opinion',
      title,
      content: `${content ?? ''}`,
      author: person,
      age: 0,
      status: 'new',
      agreed: 0,
      hasPicture: false,
      files,
    }
    items.unshift(item)
    createdAt(bank).set(item.id, bank.now())
    readBy(bank, person).add(item.id)
    return new Reply(shown(bank, person, item))
  },

  /** If the kind is "parts", this returns the list of the file's parts with their digests, instead of the file. */
  'parley/v1.0/file': async ({ bank, person, query }) => {
    const [kind, id, name] = [query.get('kind'), Number(query.get('id')), query.get('name') ?? '']
    if (kind === 'portrait') return new Reply(portraitOf(id), 200, { 'Content-Type': 'image/png' })
    if (kind === 'picture') return new Reply(parleyPicture(id), 200, { 'Content-Type': 'image/svg+xml' })
    const file = findItem(bank, id).files.find((file) => file.name === name)
    if (!file) throw new Refusal('404', 'Không tìm thấy tệp', 404)
    if (kind === 'parts') return new Reply(await openFile(bank, person, { name, group: 'parley' }))
    if (file instanceof File) return new Reply(Buffer.from(await file.arrayBuffer()))
    return new Reply((await contentOfFile(bank, { name, group: 'parley' })).bytes)
  },

  'parley/v1.0/part': ({ bank, person, session, body }: Call<AskedPart>) =>
    new Reply(session.encipherBytes(readPart(bank, person, body))),
}

const itemsOf = (bank: Bank) => bank.keep('parley items', () => [...parleyItems])
const createdAt = (bank: Bank) => bank.keep('parley times', () => new Map<number, Date>())
const startOf = (bank: Bank) => bank.keep('parley start', () => bank.now())

/** At first, everybody has read all items but the newest ones. */
const readBy = (bank: Bank, { id }: Person) =>
  bank.keep(`parley read by ${id}`, () => new Set(parleyItems.slice(1 + (id % 5)).map((item) => item.id)))

function findItem(bank: Bank, id: number) {
  const item = itemsOf(bank).find((item) => item.id === id)
  if (!item) throw new Refusal('404', 'Không tìm thấy nội dung', 404)
  return item
}

function shown(bank: Bank, person: Person, { author, age, files, ...item }: ParleyItem) {
  const time = createdAt(bank).get(item.id) ?? new Date(startOf(bank).getTime() - age * 60_000)
  return {
    ...item,
    author: { id: author.id, name: author.fullName, unit: author.unit.name },
    createdAt: timeOf(time),
    isUnread: !readBy(bank, person).has(item.id),
    files: files.map(({ name }) => ({ name })),
  }
}

function portraitOf(id: number) {
  if (!findPerson(id)) throw new Refusal('404', 'Không tìm thấy người này', 404)
  return Buffer.from(portrait(id).split('base64,')[1] ?? '', 'base64')
}
