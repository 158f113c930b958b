import { expect, test } from 'vitest'
import { ParleyUnreadChanged } from '../../services/parley/ParleyUnreadChanged'
import { eventBus } from '../../state/EventBus'
import { SessionStore } from '../../state/Session'
import { HomeNavigationController } from './HomeNavigationController'
import { home, type MainPage } from './mainPages'

const documents: MainPage = { ...home, route: '/documentList' }
const list: MainPage = { ...home, route: '/signList', list: { kind: 4, name: '' } }

test('pages stay as they were left, in their order, until one gets new arguments', () => {
  const main = new HomeNavigationController(home)
  for (const page of [documents, list, home, documents]) main.pageSelected(page)
  main.pageSelected(list, { listKind: 4, statuses: [2] })
  expect(main.state.selected).toBe(list)
  expect([...main.state.opened]).toEqual([
    ['/home', { route: '/home', args: undefined, opening: 1 }],
    ['/documentList', { route: '/documentList', args: undefined, opening: 1 }],
    ['/signList 4', { route: '/signList', args: { listKind: 4, statuses: [2] }, opening: 2 }],
  ])
})

test('the number of unread items follows Parley, and ends with the session', async () => {
  const main = new HomeNavigationController(home)
  eventBus.fire(new ParleyUnreadChanged(5))
  await Promise.resolve()
  expect(main.state.parleyUnread).toBe(5)
  expect(new HomeNavigationController(home).state.parleyUnread).toBe(5)
  SessionStore.begin()
  expect(new HomeNavigationController(home).state.parleyUnread).toBe(0)
})
