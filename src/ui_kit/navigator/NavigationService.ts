import { type ComponentType, createElement, type ReactNode } from 'react'
import { StateController } from '../../state/StateController'
import type { ArgumentsOf, RouteName, Routes, RouteTable } from './routes'

/**
 * The stack of pages, dialogs and sheets. Whoever opens one awaits its result; it is undefined when the
 * person went back instead. Pages below stay alive, with their text and scroll position.
 *
 *   const picked = await navigation.show<Area>((close) => <AreaSheet onPick={close} />)
 *   await navigation.open('/taskDetail', { id: 7, indexTabSelected: 1 })
 */
export class NavigationService extends StateController<NavigationState, ScreenUnavailable> {
  readonly #routes: Routes = {}
  #host: PageHost = () => false
  #newestOpening = 0
  #newestReset = 0
  #nextId = 1

  constructor() {
    super({ layers: [] })
  }

  register(routes: Routes) {
    Object.assign(this.#routes, routes)
  }

  has(name: string): name is RouteName {
    return Object.hasOwn(this.#routes, name)
  }

  /**
   * Opens a page by name. While its code is on the way the person may tap something else, go back, or get a
   * dialog that must be answered: then the page is no longer wanted.
   */
  async open<Name extends RouteName>(name: Name, ...[args]: ArgumentsOf<Name>): Promise<ResultOf<Name>> {
    const opening = ++this.#newestOpening
    const opener = this.state.layers.at(-1)
    const render = await this.#load(name, args, () => {
      const top = this.state.layers.at(-1)
      return opening === this.#newestOpening && (top === opener || !top?.stays)
    })
    return render && (this.#push('page', render) as Promise<ResultOf<Name>>)
  }

  /**
   * Leads to a page where the main screen has it, in a tab or menu entry; where it has none, the page opens
   * over the others.
   */
  goTo<Name extends RouteName>(name: Name, ...given: ArgumentsOf<Name>) {
    if (!this.#host(name, given[0])) return void this.open(name, ...given)
    this.#newestOpening++
    const { layers } = this.state
    this.emit({ layers: layers.filter(({ stays }) => stays) })
    for (const layer of layers) if (!layer.stays) layer.settle(undefined)
  }

  /** Until released, this screen is asked first: true when it shows the page itself. */
  hostPages(host: PageHost) {
    this.#host = host
    return () => {
      if (this.#host === host) this.#host = () => false
    }
  }

  /** The code of a screen that will soon be wanted, or that another one shows inside itself (`NamedScreen`). */
  async load(name: RouteName) {
    return (await this.#loaderOf(name)()) as AnyScreen
  }

  /** Opens a page that has no name. */
  openPage<Result = void>(render: Render<Result>): Promise<Result | undefined> {
    return this.#push('page', render as Render) as Promise<Result | undefined>
  }

  /** Lays a dialog or sheet over the page. One that `stays` is closed by its own buttons only. */
  show<Result = void>(render: Render<Result>, { stays = false } = {}): Promise<Result | undefined> {
    return this.#push('overlay', render as Render, stays) as Promise<Result | undefined>
  }

  /** Leaves everything and starts again from this page: there is no way back. */
  async resetTo<Name extends RouteName>(name: Name, ...[args]: ArgumentsOf<Name>) {
    const reset = ++this.#newestReset
    const render = await this.#load(name, args, () => reset === this.#newestReset)
    if (!render) return
    this.#newestOpening++
    const left = this.state.layers
    this.emit({ layers: [this.#layer('page', render, true, () => {})] })
    for (const layer of left) layer.settle(undefined)
  }

  /** Closes the top one, as the system's back button does. */
  back() {
    this.#newestOpening++
    const top = this.state.layers.at(-1)
    if (top && !top.stays) top.close()
  }

  /** Nothing when the screen is no longer wanted, or can't be had, which the person is told. */
  async #load(name: RouteName, args: unknown, isWanted: () => boolean): Promise<Render | undefined> {
    const load = this.#loaderOf(name)
    try {
      const Screen = (await load()) as AnyScreen
      return isWanted() ? (close) => createElement(Screen, { args, close }) : undefined
    } catch (error) {
      if (isWanted()) this.notify({ unavailable: name, error })
      return undefined
    }
  }

  #loaderOf(name: RouteName) {
    const load = this.#routes[name]
    if (!load) throw new Error(`No screen is registered for ${name}`)
    return load
  }

  #push(kind: Layer['kind'], render: Render, stays = false): Promise<unknown> {
    return new Promise((settle) => {
      this.emit({ layers: [...this.state.layers, this.#layer(kind, render, stays, settle)] })
    })
  }

  #layer(kind: Layer['kind'], render: Render, stays: boolean, settle: Layer['settle']): Layer {
    const id = this.#nextId++
    const close = (result?: unknown) => {
      const { layers } = this.state
      // Below the first page there is nothing to show.
      if (!layers.some((layer, index) => layer.id === id && index > 0)) return
      this.emit({ layers: layers.filter((layer) => layer.id !== id) })
      settle(result)
    }
    return { id, kind, stays, element: render(close), close, settle }
  }
}

export const navigation = new NavigationService()

export type AnyScreen = ComponentType<{ args: unknown; close: Layer['close'] }>

/** Whether the screen shows the page itself. */
type PageHost = (name: RouteName, args: unknown) => boolean

export interface NavigationState {
  readonly layers: readonly Layer[]
}

export interface Layer {
  readonly id: number
  readonly kind: 'page' | 'overlay'
  /** Going back leaves it open. */
  readonly stays: boolean
  readonly element: ReactNode
  close(result?: unknown): void
  settle(result: unknown): void
}

/** The code of a screen did not come: no network, or a newer version has replaced it. */
export interface ScreenUnavailable {
  readonly unavailable: RouteName
  readonly error: unknown
}

type Render<Result = unknown> = (close: (result?: Result) => void) => ReactNode
type ResultOf<Name extends RouteName> = RouteTable[Name]['result'] | undefined
