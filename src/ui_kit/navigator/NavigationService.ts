import { type ComponentType, createElement, type ReactNode } from 'react'
import { inTime } from '../../platform/inTime'
import { Logger } from '../../platform/Logger'
import { hasNewVersion } from '../../platform/newVersion'
import { quietLine, savesData } from '../../platform/quietLine'
import { StateController } from '../../state/StateController'
import { LoadingOverlay } from '../busy/LoadingOverlay'
import { isTabletLayout } from '../look/layout'
import { BackSteps } from './BackSteps'
import type { LeaveBy } from './Place'
import type { ArgumentsOf, RouteName, Routes, RouteTable } from './routes'
import { ScreenOnItsWay } from './ScreenOnItsWay'

/**
 * The stack of pages, dialogs and sheets. Opening one returns a promise of its result, which is undefined if the person
 * goes back. Covered pages stay alive, with their input and scroll position.
 *
 *   const picked = await navigation.show<Area>((close) => <AreaSheet onPick={close} />)
 *   await navigation.open('/taskDetail', { id: 7, indexTabSelected: 1 })
 */
export class NavigationService extends StateController<NavigationState, ScreenUnavailable | LossToConfirm> {
  readonly steps = new BackSteps()
  readonly #routes: Routes = {}
  #laterRoutes = async (): Promise<Routes> => ({})
  readonly #screens = new Map<RouteName, AnyScreen>()
  #host: PageHost = () => null
  #newestReset = 0
  #nextId = 1

  constructor() {
    super({ layers: [] })
  }

  register(routes: Routes) {
    Object.assign(this.#routes, routes)
  }

  /** Adds routes that load only when people open a screen that isn't registered yet. So the first page doesn't wait. */
  registerLater(load: () => Promise<Routes>) {
    this.#laterRoutes = load
  }

  has(name: string): name is RouteName {
    return Object.hasOwn(this.#routes, name)
  }

  open<Name extends RouteName>(name: Name, ...[args]: ArgumentsOf<Name>): Promise<ResultOf<Name>> {
    return this.#openNamed('page', name, args)
  }

  /** Opens a `DetailPage`: as a page on phones, as a dialog on tablets. */
  openDetail<Name extends RouteName>(name: Name, ...[args]: ArgumentsOf<Name>): Promise<ResultOf<Name>> {
    return this.#openNamed(isTabletLayout() ? 'overlay' : 'page', name, args, 'back')
  }

  /** Opens a screen that has its own frame, over the present page. Areas use this to open each other's dialogs. */
  showNamed<Name extends RouteName>(
    name: Name,
    ...given: [...ArgumentsOf<Name>, leaving?: Leaving]
  ): Promise<ResultOf<Name>> {
    const [args, leaving] = given as readonly unknown[]
    return this.#openNamed('overlay', name, args, (leaving as Leaving | undefined)?.leaveBy)
  }

  /**
   * Shows a page in its tab or menu entry of the main screen. A page without a tab or menu entry opens over the other
   * pages. Before that, waits until the busy sign is gone, and asks the person about unsaved input. `hasLeft` waits for
   * the answer, and is false if they stay.
   */
  async goTo<Name extends RouteName>(
    name: Name,
    ...given: ArgumentsOf<Name>
  ): Promise<{ hasLeft: boolean | Promise<boolean> }> {
    const reset = this.#newestReset
    await LoadingOverlay.ended()
    const hasStartedAgain = reset !== this.#newestReset
    if (hasStartedAgain) return { hasLeft: true }
    const page = this.#host(name, given[0])
    if (!page) {
      void this.open(name, ...given)
      return { hasLeft: true }
    }
    const leave = () => {
      page.show()
      const { layers } = this.state
      const left = layers.slice(1).filter(({ leaveBy }) => leaveBy !== 'buttons')
      this.emit({ layers: layers.filter((layer) => !left.includes(layer)) })
      for (const layer of left) layer.settle(undefined)
    }
    return { hasLeft: this.#confirmLoss(this.state.layers.slice(1), leave, page.renewed) }
  }

  /** Lets the main screen show its own pages for `goTo`. Returns a function that ends this. */
  hostPages(host: PageHost) {
    this.#host = host
    return () => {
      if (this.#host === host) this.#host = () => null
    }
  }

  /**
   * Loads the code of a screen that will soon be opened, or that another screen draws inside itself (`NamedScreen`).
   */
  async load(name: RouteName) {
    if (!this.has(name)) this.register(await inTime(this.#laterRoutes()))
    const load = this.#routes[name]
    if (!load) throw new Error(`No screen is registered for ${name}`)
    const Screen = this.#screens.get(name) ?? ((await inTime(Promise.resolve(load()))) as AnyScreen)
    this.#screens.set(name, Screen)
    return Screen
  }

  /**
   * Loads the code of these screens in advance, one after the other, whenever nothing else is loading. After a failure,
   * or if people save data, screens load only when people open them.
   */
  async loadAhead(names: readonly RouteName[] = Object.keys(this.#routes) as RouteName[]) {
    if (savesData()) return
    try {
      for (const name of names) {
        if (this.isLoaded(name)) continue
        do await quietLine()
        while (LoadingOverlay.isBusy)
        await this.load(name)
      }
    } catch (error) {
      Logger.info('NavigationService', error)
    }
  }

  /** Whether the code of the screen has loaded, so that it opens at once. */
  isLoaded(name: RouteName) {
    return this.#screens.has(name)
  }

  /** Opens a page that has no name in the `RouteTable`. It covers everything below. */
  openPage<Result = void>(
    render: Render<Result>,
    { leaveBy = 'anything' }: Leaving = {},
  ): Promise<Result | undefined> {
    return this.#push('page', render as Render, leaveBy) as Promise<Result | undefined>
  }

  /** Opens a dialog or sheet over the page. By default people can close it in every way: see `LeaveBy`. */
  show<Result = void>(
    render: Render<Result>,
    { leaveBy = 'anything' }: Leaving = {},
  ): Promise<Result | undefined> {
    return this.#push('overlay', render as Render, leaveBy) as Promise<Result | undefined>
  }

  /** Closes everything and starts again with this page. There is no way back. */
  async resetTo<Name extends RouteName>(name: Name, ...[args]: ArgumentsOf<Name>) {
    const reset = ++this.#newestReset
    const Screen = await this.#loadFor(name, () => reset === this.#newestReset)
    if (!Screen) return
    const left = this.state.layers
    this.emit({ layers: [this.#layer('page', drawn(Screen, args), 'anything', () => {})] })
    for (const layer of left) layer.settle(undefined)
  }

  /** Goes one step back, like the system's back button: inside the top layer if it has steps, or else out of it. */
  back() {
    if (LoadingOverlay.isBusy) return
    const top = this.state.layers.at(-1)
    const step = top && this.steps.nextIn(top.id)
    if (step) step.goBack()
    else if (top?.leaveBy !== 'buttons') this.leave()
  }

  /** Closes the top layer as a whole, whatever step it shows. For its × and its cancel button. */
  leave() {
    const top = this.state.layers.at(-1)
    if (top) void this.#confirmLoss([top], () => top.close())
  }

  /** How often the person can go back. */
  get depth() {
    const layers = this.state.layers.map(({ id }) => id)
    return Math.max(0, layers.length - 1) + this.steps.countIn(layers)
  }

  /** Leaves the layers, but asks first if they have unsaved input. Returns whether they were left. */
  #confirmLoss(layers: readonly Layer[], leave: () => void, renewed?: string) {
    const ids = layers.map(({ id }) => id)
    return new Promise<boolean>((settle) => {
      const left = () => {
        leave()
        settle(true)
      }
      if (this.steps.isUnsaved(ids, renewed)) this.notify({ leave: left, stay: () => settle(false) })
      else left()
    })
  }

  /**
   * While the code of the screen is loading, people can't tap anything else. Otherwise the screen would open over
   * another page. If they go back meanwhile, the screen doesn't open.
   */
  async #openNamed<Name extends RouteName>(
    kind: Layer['kind'],
    name: Name,
    args: unknown,
    leaveBy?: LeaveBy,
  ): Promise<ResultOf<Name>> {
    const loaded = this.#screens.get(name)
    if (loaded) return this.#push(kind, drawn(loaded, args), leaveBy) as Promise<ResultOf<Name>>
    void this.show(() => createElement(ScreenOnItsWay), { leaveBy: 'back' })
    const placeholder = this.state.layers.at(-1)
    const isWanted = () => this.state.layers.at(-1) === placeholder
    const Screen = await this.#loadFor(name, isWanted)
    if (!Screen) return void placeholder?.close()
    return this.#push(kind, drawn(Screen, args), leaveBy, placeholder) as Promise<ResultOf<Name>>
  }

  /**
   * Returns undefined if the screen is no longer wanted, or if its code can't be loaded. In the second case, the person
   * is told.
   */
  async #loadFor(name: RouteName, isWanted: () => boolean) {
    try {
      const Screen = await this.load(name)
      return isWanted() ? Screen : undefined
    } catch (error) {
      // People can still go back meanwhile.
      const isOutdated = await hasNewVersion()
      if (isWanted()) this.notify({ unavailable: name, error, isOutdated })
      return undefined
    }
  }

  /** Puts a layer on top of the others, in place of `former` if there is one. */
  #push(
    kind: Layer['kind'],
    render: Render,
    leaveBy: LeaveBy = 'anything',
    former?: Layer,
  ): Promise<unknown> {
    return new Promise((settle) => {
      const below = this.state.layers.filter((layer) => layer !== former)
      this.emit({ layers: [...below, this.#layer(kind, render, leaveBy, settle)] })
    })
  }

  #layer(kind: Layer['kind'], render: Render, leaveBy: LeaveBy, settle: Layer['settle']): Layer {
    const id = this.#nextId++
    const close = (result?: unknown) => {
      const { layers } = this.state
      // The first page can't be closed: there is nothing below it.
      if (!layers.some((layer, index) => layer.id === id && index > 0)) return
      this.emit({ layers: layers.filter((layer) => layer.id !== id) })
      settle(result)
    }
    return { id, kind, leaveBy, element: render(close), close, settle }
  }
}

export const navigation = new NavigationService()

type AnyScreen = ComponentType<{ args: unknown; close: Layer['close'] }>

const drawn =
  (Screen: AnyScreen, args: unknown): Render =>
  (close) =>
    createElement(Screen, { args, close })

interface Leaving {
  readonly leaveBy?: LeaveBy
}

/** Returns null if the main screen doesn't have the page. */
type PageHost = (name: RouteName, args: unknown) => PageOfHost | null

interface PageOfHost {
  show(): void
  /** The key of the page if it starts anew, which loses its unsaved input. */
  readonly renewed?: string
}

interface NavigationState {
  readonly layers: readonly Layer[]
}

export interface Layer {
  readonly id: number
  readonly kind: 'page' | 'overlay'
  readonly leaveBy: LeaveBy
  readonly element: ReactNode
  close(result?: unknown): void
  settle(result: unknown): void
}

/** Notice: the code of a screen can't be loaded. */
interface ScreenUnavailable {
  readonly unavailable: RouteName
  readonly error: unknown
  /** Whether a newer version has replaced the code. */
  readonly isOutdated: boolean
}

/** Notice: ask the person whether to `leave` and lose unsaved input, or to `stay`. */
export interface LossToConfirm {
  leave(): void
  stay?(): void
}

type Render<Result = unknown> = (close: (result?: Result) => void) => ReactNode
type ResultOf<Name extends RouteName> = RouteTable[Name]['result'] | undefined
