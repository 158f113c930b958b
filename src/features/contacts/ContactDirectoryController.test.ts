import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { SysOrganization, UserInfo } from '../../models/UserInfo'
import { StaffContact, StaffContactPage } from '../../services/people/StaffContact'
import { SessionStore } from '../../state/Session'
import { ContactDirectoryController } from './ContactDirectoryController'

const people = (count: number, from = 0) =>
  Array.from({ length: count }, (_, index) => new StaffContact({ staffId: from + index + 1 }))
const page = (total: number, listEmp = people(Math.min(total, 20))) =>
  new StaffContactPage({ total, listEmp })
const unit = (path: string) => new SysOrganization({ path })

const searchEmployees = vi.fn<(keyword: string, page: { page: number }, options: object) => unknown>()
const asked = () =>
  searchEmployees.mock.calls.map(
    ([keyword, { page }, { orgPaths }]: [string, { page: number }, { orgPaths?: unknown }]) => [
      keyword,
      page,
      orgPaths,
    ],
  )
let directory: ContactDirectoryController

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  SessionStore.begin().user = new UserInfo({ organizationEntity: unit('/1/own') })
  searchEmployees.mockResolvedValue(page(3))
  directory = new ContactDirectoryController({ searchEmployees } as never)
})
afterEach(() => vi.useRealTimers())

test('the directory begins with the person’s own unit, and searches a second after the last letter', async () => {
  await directory.directoryOpened()
  for (const text of ['h', 'ha', 'han']) {
    directory.keywordTyped(text)
    await vi.advanceTimersByTimeAsync(900)
  }
  expect(asked()).toEqual([['', 0, ['/1/own']]])
  await vi.advanceTimersByTimeAsync(100)
  directory.unitsChosen([unit('/1/2')])
  directory.keywordTyped(' ')
  // People press the button that empties the field. This searches at once.
  directory.keywordSubmitted('')
  await vi.advanceTimersByTimeAsync(2000)
  directory.unitsChosen([])
  directory.keywordTyped(' ')
  await vi.advanceTimersByTimeAsync(2000)
  expect(asked().slice(1)).toEqual([
    ['han', 0, []],
    ['han', 0, ['/1/2']],
    ['', 0, ['/1/2']],
    ['', 0, ['/1/own']],
    [' ', 0, []],
  ])
})

test('a contact chosen before the search begins stays open, and the next search opens its first result', async () => {
  await directory.directoryOpened()
  const [, second] = directory.contacts.state.rows
  directory.keywordTyped('h')
  directory.contactChosen(second as StaffContact)
  searchEmployees.mockResolvedValue(page(2, people(2, 7)))
  await vi.advanceTimersByTimeAsync(1000)
  expect(directory.contacts.state).toMatchObject({ total: 2, selected: second })
  directory.keywordTyped('ha')
  await vi.advanceTimersByTimeAsync(1000)
  expect(directory.contacts.state.selected?.staffId).toBe(8)
})

test.each([
  [19, 1],
  [20, 2],
  [40, 2],
  [41, 3],
])('%i people come in %i pages', async (total, pages) => {
  searchEmployees.mockImplementation(async (_, { page: number }) =>
    page(total, people(Math.max(0, Math.min(20, total - number * 20)), number * 20)),
  )
  await directory.directoryOpened()
  for (let scrolls = 0; scrolls < 5; scrolls++) await directory.contacts.loadMore()
  expect(asked()).toHaveLength(pages)
  expect(directory.contacts.state.rows).toHaveLength(total)
})
