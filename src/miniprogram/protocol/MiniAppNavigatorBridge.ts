import { type MiniAppHost, newSeqId } from '../host/MiniAppHost'
import { type JsonMap, read, required, strictWhole } from '../values/readers'
import { alertOptions, dialogOptions, sheetOptions } from './layerOptions'
import { MiniAppPageState } from './MiniAppPageState'
import type { LayerFrame, OpenLayer } from './MiniAppStage'

/**
 * Turns the routes of the script into pages, dialogs and sheets. The script announces each route with a number, and
 * sends its content later, in messages called frames. The route opens with its first frame, so that nobody sees an
 * empty page.
 */
export class MiniAppNavigatorBridge {
  readonly #receivers = new Map<number, FrameReceiver>()
  readonly #routeRequests = new Map<string, (routeId: number) => void>()
  /** The routes over the first page, the top one last. */
  #open: readonly OpenRoute[] = []

  constructor(private readonly host: MiniAppHost) {
    host.own(() => this.closeAll())
  }

  /** Closes everything over the first page. */
  closeAll() {
    for (const { layer } of this.#open) layer.close()
  }

  /**
   * Asks the script for the `routeId` of the first page. When the script has answered, frames with this id go to the
   * page.
   */
  firstPageShown(page: MiniAppPageState) {
    const requestId = newSeqId()
    this.#routeRequests.set(requestId, (routeId) => this.#receivers.set(routeId, page))
    this.#post({
      event: 'requestRouteInit',
      requestId,
      name: '/',
      params: {},
      viewport: this.host.stage.viewport,
      root: false,
    })
  }

  frameReceived({ routeId, ...frame }: JsonMap) {
    this.#receivers.get(routeId as number)?.receiveFrame(frame)
  }

  /** Goes one step back, and tells the script which page has closed. */
  back() {
    const top = this.#open.at(-1)
    if (top) top.layer.close()
    else this.host.stage.leave()
  }

  onMessage({ event, ...message }: JsonMap) {
    if (event === 'responseRoute') this.#routeAnswered(message)
    else if (event === 'didPush') this.#pushed(message)
    else if (event === 'didPushUntil')
      this.#awaitFrame(message, { kind: 'page' }, () => this.#routesAbove(message.untilId))
    else if (event === 'didReplace') this.#awaitFrame(message, { kind: 'page' }, () => this.#open.slice(-1))
    else if (event === 'didPop') this.#popped(message.routeId)
  }

  #routeAnswered({ requestId, routeId }: JsonMap) {
    const answer = this.#routeRequests.get(requestId as string)
    this.#routeRequests.delete(requestId as string)
    if (Number.isInteger(routeId)) answer?.(routeId as number)
  }

  #pushed(message: JsonMap) {
    const name = typeof message.name === 'string' ? message.name : ''
    const params = message.params as JsonMap | undefined
    if (name.startsWith('/open_mini_app/')) return this.#refuseMiniApp(params)
    const [, frameOf] = layerFrames.find(([prefix]) => name.startsWith(prefix)) ?? []
    this.#awaitFrame(message, frameOf?.(params) ?? { kind: 'page' })
  }

  /**
   * Opens the route when its first frame comes. The routes that it replaces close after that, so that nothing below
   * them shows in between.
   */
  #awaitFrame({ routeId }: JsonMap, frame: LayerFrame, replaced: () => readonly OpenRoute[] = () => []) {
    if (!Number.isInteger(routeId)) return
    const id = routeId as number
    this.#receivers.set(id, {
      receiveFrame: (content) => {
        const former = replaced()
        this.#openRoute(id, frame, content)
        for (const { layer } of former.toReversed()) layer.close()
      },
    })
  }

  #openRoute(routeId: number, frame: LayerFrame, content: JsonMap) {
    const page = new MiniAppPageState(this.host, content)
    const layer = this.host.stage.open(page, frame)
    if (!layer) {
      page.dispose()
      this.#receivers.delete(routeId)
      return this.#post({ event: 'disposeRoute', routeId })
    }
    const route: OpenRoute = { routeId, layer, isPopped: false }
    this.#open = [...this.#open, route]
    this.#receivers.set(routeId, page)
    this.#post({ event: 'updateRoute', routeId, viewport: this.host.stage.viewport })
    void layer.gone.then(() => this.#closed(route, page))
  }

  #closed(route: OpenRoute, page: MiniAppPageState) {
    const { routeId, isPopped } = route
    page.dispose()
    this.#open = this.#open.filter((other) => other !== route)
    // By now a newer page may have the same `routeId`.
    if (this.#receivers.get(routeId) === page) this.#receivers.delete(routeId)
    if (!isPopped && !this.host.ending.aborted) this.#post({ event: 'disposeRoute', routeId })
  }

  /** Closes the top route, or the one that the script names. If that one has gone already, no other route closes. */
  #popped(routeId: unknown) {
    const route =
      routeId === undefined ? this.#open.at(-1) : this.#open.find((open) => open.routeId === routeId)
    if (!route && routeId === undefined) this.host.stage.leave()
    if (!route) return
    route.isPopped = true
    route.layer.close()
  }

  /** Returns the routes above the one with the id `untilId`, or all routes if there is no such route. */
  #routesAbove(untilId: unknown) {
    return this.#open.slice(this.#open.findLastIndex(({ routeId }) => routeId === untilId) + 1)
  }

  /** A mini-program can't open another one. */
  #refuseMiniApp(params?: JsonMap) {
    const { sentTime } = read({ sentTime: required(strictWhole) }, params)
    this.host.postMessage({ type: 'open_mini_app_result', message: { result: false, sentTime } })
  }

  #post(message: JsonMap) {
    this.host.postMessage({ type: 'router', message })
  }
}

const layerFrames: readonly (readonly [prefix: string, frameOf: (params?: JsonMap) => LayerFrame])[] = [
  ['/bottom_sheet/', (params) => ({ kind: 'sheet', ...read(sheetOptions, params ?? {}) })],
  ['/show_dialog/', (params) => ({ kind: 'dialog', ...read(dialogOptions, params) })],
  ['/show_alert_dialog/', (params) => ({ kind: 'alert', ...read(alertOptions, params) })],
]

interface FrameReceiver {
  receiveFrame(frame: JsonMap): void
}

interface OpenRoute {
  readonly routeId: number
  readonly layer: OpenLayer
  /** Whether the script has closed the route itself. Then it isn't told that the route has closed. */
  isPopped: boolean
}
