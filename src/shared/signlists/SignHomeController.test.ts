import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DocumentStateOption, UserTab } from '../../models/DocumentFilterCatalog'
import { UserInfo } from '../../models/UserInfo'
import { ApiClient } from '../../network/ApiClient'
import { ResponseCommon } from '../../network/envelopes'
import { DetailSignModel } from '../../services/sign/DetailSignModel'
import type { DigitalSignBodyParams } from '../../services/sign/DigitalSignBodyParams'
import { emptyFilter } from '../../services/sign/signListRequest'
import { eventBus } from '../../state/EventBus'
import { registry } from '../../state/ServiceRegistry'
import { SessionStore } from '../../state/Session'
import { toasts } from '../../ui_kit/toasts/toasts'
import { backgroundSigning } from './BackgroundSigning'
import { type SignHomeController, signHome } from './SignHomeController'
import { SignListsChangedEvent } from './SignListsChangedEvent'
import type { SignTab } from './SignTab'

/**
 * The calls so far. "1/-10" loads the texts of tab 1 in state -10. "progress" asks about signatures in the background.
 */
let asked: string[]
let progress: (object | Error)[]
let home: SignHomeController

const success = (data: object) => new ResponseCommon({ errorCode: '000', data: JSON.stringify(data) })
registry.singleton(ApiClient, {
  ask: async () => [],
  post: async (path: string, body: DigitalSignBodyParams) => {
    if (path === 'sign/v1.0/approval-waiting') {
      asked.push('progress')
      const answer = progress.shift() ?? {}
      if (answer instanceof Error) throw answer
      return success(answer)
    }
    asked.push(`${body.tabId}/${body.states}${body.keyword}`)
    return success({ content: [{ textId: 7 }, { textId: 9 }], totalElements: 2 })
  },
} as unknown as ApiClient)

const part = (...states: number[]) => new DocumentStateOption({ states, stateName: `${states}` })
const tabWith = (id: number, ...stateList: DocumentStateOption[]) => new UserTab({ id, stateList })

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(toasts, 'show')
  asked = []
  progress = []
  SessionStore.begin().user = new UserInfo({
    tabList: [tabWith(1, part(-10), part(-20, -30), part(-30)), tabWith(3, part(10)), tabWith(7, part(-10))],
  })
  home = signHome()
})
afterEach(() => {
  SessionStore.begin()
  vi.useRealTimers()
  vi.mocked(toasts.show).mockClear()
})

const settle = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds)
const tabOf = (id: number) => home.tabWithId(id) as SignTab
/** Returns the calls that a visit to the tab causes. */
async function visit(id: number) {
  asked = []
  home.tabShown(tabOf(id))
  await settle()
  return asked
}

test('a tab reloads after changes, the tab for signing by authorisation whenever it is opened', async () => {
  expect(await visit(1)).toEqual(['1/-10'])
  expect(await visit(1)).toEqual([])
  expect(await visit(7)).toEqual(['7/-10'])
  // This is what happens when people return to the tab from one of its texts.
  expect(await visit(7)).toEqual([])
  asked = []
  tabOf(1).opened()
  tabOf(7).opened()
  await settle()
  expect(asked).toEqual(['progress', '7/-10'])

  const leave = tabOf(7).texts.watched()
  asked = []
  eventBus.fire(new SignListsChangedEvent())
  await settle()
  expect(asked).toEqual(['7/-10'])
  leave()
  expect(await visit(1)).toEqual(['1/-10'])
})

test('another screen opens a part of a tab, without the former search', async () => {
  await tabOf(1).search.requested({ keyword: 'abc' })
  home.pageOpened({ listKind: 1, statuses: [-30] })
  expect(await visit(1)).toEqual(['1/-30'])
  home.pageOpened({ listKind: 1, statuses: [-20] })
  expect(await visit(1)).toEqual(['1/-20,-30'])
  // No part of the tab has state 5, so the same part stays. It reloads, because the other screen has just counted its
  // texts.
  home.pageOpened({ listKind: 1, statuses: [5] })
  expect(await visit(1)).toEqual(['1/-20,-30'])
  home.pageOpened({ listKind: 8, statuses: [-10] })
  expect(home.state.tabId).toBe(1)
  expect(await visit(1)).toEqual(['1/-10'])
})

test('changing the tab on phones clears the search, but keeps the filters that only one tab has', async () => {
  home.pageOpened({ listKind: 3 })
  const filter = { ...emptyFilter, importantMark: 1, personId: 57, areaId: 3 }
  await tabOf(3).search.requested({ keyword: 'abc', filter })
  home.tabSelected(1)
  home.tabSelected(3)
  expect(tabOf(3).search.state).toMatchObject({
    keyword: '',
    filter: { ...emptyFilter, importantMark: 1, personId: 57 },
  })
})

test('importance and priority change a row without loading anything', async () => {
  await visit(1)
  asked = []
  home.importanceChanged(9, true)
  expect(tabOf(1).texts.state.rows.map(({ importantMark }) => importantMark)).toEqual([null, 1])
  home.textLoaded(new DetailSignModel({ textId: 7, priorityId: 3, importantMark: 0 }))
  expect(tabOf(1).texts.state.rows[0]).toMatchObject({ priorityId: 3, importantMark: 0 })
  await settle()
  expect(asked).toEqual([])

  // Tab 3 is still loading. The row in tab 1 changes all the same.
  home.tabShown(tabOf(3))
  home.textLoaded(new DetailSignModel({ textId: 7, priorityId: 2 }))
  await settle()
  expect(asked).toEqual(['3/10'])
  expect(tabOf(1).texts.state.rows[0]?.priorityId).toBe(2)
})

test('signatures in the background are followed until the bank tells the outcome', async () => {
  progress = [{ status: 0 }, new Error('out of order'), { status: 2, countTotal: 3 }]
  const signing = backgroundSigning()
  signing.started()
  await settle(9_999)
  expect(asked).toEqual(['progress', 'progress'])
  expect(signing.state.status).toBe(0)
  await settle(1)
  expect(signing.state.status).toBe(null)
  expect(toasts.show).toHaveBeenCalledOnce()
  await settle(60_000)
  expect(asked).toHaveLength(3)
})

test('the outcome of earlier signatures is shown only when people open their list', async () => {
  progress = [{ status: 1, countSuccess: 5 }, { status: 2 }]
  await backgroundSigning().checked()
  expect(toasts.show).not.toHaveBeenCalled()
  tabOf(7).opened()
  await settle()
  expect(toasts.show).toHaveBeenCalledOnce()
})

test('an answer from before the signatures began is ignored', async () => {
  progress = [{ status: 1, countSuccess: 5 }, { status: 0 }]
  const signing = backgroundSigning()
  void signing.checked()
  signing.started()
  await settle()
  expect(signing.state.status).toBe(0)
  expect(toasts.show).not.toHaveBeenCalled()
})

test('signatures that may have begun without an answer are found as soon as the bank answers again', async () => {
  const outage = new Error('no answer')
  progress = [outage, outage, { status: 0 }, { status: 1, countSuccess: 5 }]
  void backgroundSigning().checked({ untilKnown: true })
  await settle(60_000)
  expect(asked).toHaveLength(4)
  expect(toasts.show).toHaveBeenCalledOnce()
})

test.each([
  ['have ended by the next answer', { status: 1, countSuccess: 7 }, 1],
  ['never began', { status: 1, countSuccess: 5 }, 0],
])('signatures that %s cause the right number of messages', async (_, last, messages) => {
  progress = [{ status: 1, countSuccess: 5 }, new Error('no answer'), last]
  await backgroundSigning().checked()
  void backgroundSigning().checked({ untilKnown: true })
  await settle(60_000)
  expect(asked).toHaveLength(3)
  expect(toasts.show).toHaveBeenCalledTimes(messages)
})

test('an older outcome is not shown for signatures that may never have begun', async () => {
  const former = { status: 1, countSuccess: 5 }
  progress = [former, former, former, { status: 1, countSuccess: 7 }]
  await backgroundSigning().checked()
  await backgroundSigning().checked({ untilKnown: true })
  tabOf(7).opened()
  await settle()
  expect(toasts.show).not.toHaveBeenCalled()
  // Now the bank returns a new outcome, so it has signed the texts after all.
  tabOf(7).opened()
  await settle()
  expect(toasts.show).toHaveBeenCalledOnce()
})

test('a failed check is not repeated, and the calls end when the person signs out', async () => {
  progress = [new Error('out of order')]
  const signing = backgroundSigning()
  await signing.checked()
  await settle(60_000)
  expect([asked.length, signing.state.status]).toEqual([1, null])

  progress = [{ status: 0 }, { status: 0 }]
  signing.started()
  await settle()
  SessionStore.begin()
  await settle(60_000)
  expect(asked).toHaveLength(2)
})
