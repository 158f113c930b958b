import { beforeEach, expect, test } from 'vitest'
import type { Envelope } from '../host/MiniAppHost'
import { bareStage, startHost } from '../host/testHost'
import { toMap } from '../values/readers'
import type { MiniAppPageState } from './MiniAppPageState'
import type { LayerFrame } from './MiniAppStage'

/** The pages, dialogs and sheets over the first page. */
let open: { readonly frame: LayerFrame; readonly page: MiniAppPageState; close(): void }[]
let isInFront: boolean
let said: Envelope[]
let say: (type: string, message: unknown) => Promise<void>
let end: () => void
let hasLeft: boolean

beforeEach(async () => {
  open = []
  isInFront = true
  hasLeft = false
  const stage = {
    ...bareStage(),
    leave: () => {
      hasLeft = true
    },
    open(page: MiniAppPageState, frame: LayerFrame) {
      if (!isInFront) return null
      let close = () => {}
      const gone = new Promise<void>((resolve) => {
        close = () => {
          open = open.filter((other) => other !== layer)
          resolve()
        }
      })
      const layer = { frame, page, close }
      open.push(layer)
      return { close, gone }
    },
  }
  const started = await startHost({ stage })
  said = started.said
  say = started.say
  end = () => started.host.dispose()
})

const push = async (routeId: number, name = '/page', params?: object) => {
  await say('route', { event: 'didPush', routeId, name, params })
  await say('frame_data', {
    routeId,
    scaffold: { name: 'mp_scaffold', hashCode: 1, attributes: { routeId } },
  })
}
const shown = () => open.map(({ page }) => toMap(page.state.scaffold?.state.node.attributes)?.routeId)
const disposed = async () => {
  await Promise.resolve()
  return said.flatMap(({ message }) => {
    const { event, routeId } = message as { event?: string; routeId?: number }
    return event === 'disposeRoute' ? [routeId] : []
  })
}

test('a page opens with its first frame, and shows those that follow', async () => {
  await say('route', { event: 'didPush', routeId: 2 })
  await say('frame_data', { routeId: 3, scaffold: {} })
  expect(open).toEqual([])
  await push(2)
  await say('frame_data', { routeId: 2, ignoreScaffold: true, overlays: [{ name: 'overlay' }] })
  expect(shown()).toEqual([2])
  expect(open[0]?.page.state.overlays).toHaveLength(1)
})

test('the script is told once of each page that has closed, unless it has closed the page itself', async () => {
  for (const routeId of [2, 3, 4]) await push(routeId)
  open[1]?.close()
  await say('route', { event: 'didPop' })
  expect(shown()).toEqual([2])
  // Page 3 is closed already, so nothing changes.
  await say('route', { event: 'didPop', routeId: 3 })
  expect(shown()).toEqual([2])
  expect(await disposed()).toEqual([3])
  end()
  expect(open).toEqual([])
  expect(await disposed()).toEqual([3])
})

test('if only its first page is open, the script closes its screen', async () => {
  await say('route', { event: 'didPop' })
  expect(hasLeft).toBe(true)
})

test('nothing opens while the person is elsewhere, and the script is told', async () => {
  await push(5)
  isInFront = false
  await push(2)
  expect(await disposed()).toEqual([2])
  // The page that is open still receives changes.
  await say('diff_data', { diffs: [{ hashCode: 1, attributes: { routeId: 6 } }] })
  expect(shown()).toEqual([6])
})

test.each([
  ['didReplace', {}, [2, 3, 9]],
  ['didPushUntil', { untilId: 3 }, [2, 3, 9]],
  ['didPushUntil', {}, [9]],
])('%s %o leaves %o', async (event, more, expected) => {
  for (const routeId of [2, 3, 4]) await push(routeId)
  await say('route', { event, routeId: 9, ...more })
  expect(shown()).toEqual([2, 3, 4])
  await say('frame_data', { routeId: 9, scaffold: { name: 'mp_scaffold', attributes: { routeId: 9 } } })
  expect(shown()).toEqual(expected)
})

const barrier = { barrierDismissible: true, useSafeArea: true, useRootNavigator: false }

test.each([
  ['/bottom_sheet/filter', { constraints: { maxHeight: 500.5 } }, 'sheet'],
  ['/bottom_sheet/', undefined, 'sheet'],
  ['/bottom_sheet', undefined, 'page'],
  ['/show_dialog/', { ...barrier, radius: '8' }, 'dialog'],
  ['/show_alert_dialog/', barrier, 'alert'],
  ['/bottom_sheet/', { constraints: { maxHeight: 500 } }, undefined],
  ['/show_alert_dialog/', { ...barrier, useSafeArea: 'true' }, undefined],
])('the name %s with %o opens a %s', async (name, params, kind) => {
  await push(2, name, params)
  expect(open[0]?.frame.kind).toBe(kind)
})

test('another mini-program is refused', async () => {
  await say('route', { event: 'didPush', name: '/open_mini_app/x', params: { sentTime: 12 } })
  expect(said.at(-1)).toEqual({ type: 'open_mini_app_result', message: { result: false, sentTime: 12 } })
})
