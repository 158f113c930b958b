import type { ReactNode } from 'react'
import { createElement } from 'react'
import { StateController } from '../../state/StateController'
import { BackButton } from './BackButton'
import type { ArgumentsOf, RouteName, Routes, RouteTable } from './routes'

/**
 * The stack of pages, dialogs and sheets. Whoever opens one awaits its result; it is undefined when the
 * person went back instead. Pages below stay alive, with their text and scroll position.
 *
 *   const picked = await navigation.show<Area>((close) => <AreaSheet onPick={close} />)
 *   await navigation.open('/taskDetail', { id: 7, indexTabSelected: 1 })
 */
export class NavigationService extends StateController<NavigationState> {
  readonly #routes: Routes = {}
  readonly #opening = new Set<RouteName>()
  #backButton: BackButton | null = null
  #nextId = 1

  constructor() {
    super({ layers: [] })
  }

  register(routes: Routes) {
    Object.assign(this.#routes, routes)
  }

  has(name: string): name is RouteName {
    return name in this.#routes
  }

  /** Opens a page by name. A second tap while its code is on the way opens nothing more. */
  async open<Name extends RouteName>(name: Name, ...[args]: ArgumentsOf<Name>): Promise<ResultOf<Name>> {
    if (this.#opening.has(name)) return undefined
    this.#opening.add(name)
    const [bottom] = this.state.layers
    const render = await this.#load(name, args).finally(() => this.#opening.delete(name))
    // A stack replaced in the meantime belongs to somebody else.
    if (bottom !== this.state.layers[0]) return undefined
    return this.#push('page', render) as Promise<ResultOf<Name>>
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
    const render = await this.#load(name, args)
    const left = this.state.layers
    this.#replace([])
    for (const layer of left) layer.settle(undefined)
    void this.#push('page', render, true)
  }

  /** Closes the top one, as the system's back button does. */
  back() {
    const top = this.state.layers.at(-1)
    if (top && !top.stays) top.close()
    else this.#followBackButton()
  }

  async #load<Name extends RouteName>(name: Name, args: unknown): Promise<Render> {
    const load = this.#routes[name]
    if (!load) throw new Error(`No screen is registered for ${name}`)
    const Screen = (await load()) as React.ComponentType<{ args: unknown; close(result?: unknown): void }>
    return (close) => createElement(Screen, { args, close })
  }

  #push(kind: Layer['kind'], render: Render, stays = false): Promise<unknown> {
    return new Promise((settle) => {
      const id = this.#nextId++
      const close = (result?: unknown) => {
        const { layers } = this.state
        if (!layers.some((layer) => layer.id === id)) return
        this.#replace(layers.filter((layer) => layer.id !== id))
        settle(result)
      }
      this.#replace([...this.state.layers, { id, kind, stays, element: render(close), close, settle }])
    })
  }

  #replace(layers: readonly Layer[]) {
    this.emit({ layers })
    this.#followBackButton()
  }

  #followBackButton() {
    this.#backButton ??= new BackButton(() => this.back())
    this.#backButton.follow(Math.max(0, this.state.layers.length - 1))
  }
}

export const navigation = new NavigationService()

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

type Render<Result = unknown> = (close: (result?: Result) => void) => ReactNode
type ResultOf<Name extends RouteName> = RouteTable[Name]['result'] | undefined
