import { type ComponentType, createElement, type ReactNode } from 'react'
import { inTime } from '../../platform/inTime'
import { Logger } from '../../platform/Logger'
import { quietLine, savesData } from '../../platform/quietLine'
import { StateController } from '../../state/StateController'
import { LoadingOverlay } from '../busy/LoadingOverlay'
import { isTabletLayout } from '../look/layout'
import { BackSteps } from './BackSteps'
import type { LeaveBy } from './Place'
import type { ArgumentsOf, RouteName, Routes, RouteTable } from './routes'
import { ScreenOnItsWay } from './ScreenOnItsWay'

/**
 * The stack of pages, dialogs and sheets. Whoever opens one awaits its result; it is undefined when the
 * person went back instead. Pages below stay alive, with their text and scroll position.
 *
 *   const picked = await navigation.show<Area>((close) => <AreaSheet onPick={close} />)
 *   await navigation.open('/taskDetail', { id: 7, indexTabSelected: 1 })
 */
export class NavigationService extends StateController<NavigationState, ScreenUnavailable | LossToConfirm> {
  readonly steps = new BackSteps()
  readonly #routes: Routes = {}
  #laterRoutes = async (): Promise<Routes> => ({})
  /** Those whose code has come. */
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

  /** These come with the first screen that isn't registered yet: the first page shows without them. */
  registerLater(load: () => Promise<Routes>) {
    this.#laterRoutes = load
  }

  has(name: string): name is RouteName {
    return Object.hasOwn(this.#routes, name)
  }

  /** Opens a page by name. */
  open<Name extends RouteName>(name: Name, ...[args]: ArgumentsOf<Name>): Promise<ResultOf<Name>> {
    return this.#openNamed('page', name, args)
  }

  /** Opens a `DetailPage`: a page on phones, on tablets a dialog over what is open. */
  openDetail<Name extends RouteName>(name: Name, ...[args]: ArgumentsOf<Name>): Promise<ResultOf<Name>> {
    return this.#openNamed(isTabletLayout() ? 'overlay' : 'page', name, args, 'back')
  }

  /** Lays a screen that brings its own frame over the page: so areas open each other's dialogs. */
  showNamed<Name extends RouteName>(
    name: Name,
    ...given: [...ArgumentsOf<Name>, leaving?: Leaving]
  ): Promise<ResultOf<Name>> {
    const [args, leaving] = given as readonly unknown[]
    return this.#openNamed('overlay', name, args, (leaving as Leaving | undefined)?.leaveBy)
  }

  /**
   * Leads to a page where the main screen has it, in a tab or menu entry; where it has none, the page opens
   * over the others. A call that the person waits for ends first, and what would be lost is asked about. `hasLeft` waits
   * for that answer: false when they stay.
   */
  async goTo<Name extends RouteName>(
    name: Name,
    ...given: ArgumentsOf<Name>
  ): Promise<{ hasLeft: boolean | Promise<boolean> }> {
    const reset = this.#newestReset
    await LoadingOverlay.ended()
    if (reset !== this.#newestReset) return { hasLeft: true }
    const page = this.#host(name, given[0])
    if (!page) {
      void this.open(name, ...given)
      return { hasLeft: true }
    }
    const leave = () => {
      page.show()
      const { layers } = this.state
      const isLeft = (layer: Layer) => layer !== layers[0] && layer.leaveBy !== 'buttons'
      this.emit({ layers: layers.filter((layer) => !isLeft(layer)) })
      for (const layer of layers.filter(isLeft)) layer.settle(undefined)
    }
    return { hasLeft: this.#confirmLoss(this.state.layers.slice(1), leave, page.renewed) }
  }

  /** Until released, this screen is asked first. It gives the page, where it has it. */
  hostPages(host: PageHost) {
    this.#host = host
    return () => {
      if (this.#host === host) this.#host = () => null
    }
  }

  /** The code of a screen that will soon be wanted, or that another one shows inside itself (`NamedScreen`). */
  async load(name: RouteName) {
    if (!this.has(name)) this.register(await inTime(this.#laterRoutes()))
    const load = this.#routes[name]
    if (!load) throw new Error(`No screen is registered for ${name}`)
    const Screen = this.#screens.get(name) ?? ((await inTime(Promise.resolve(load()))) as AnyScreen)
    this.#screens.set(name, Screen)
    return Screen
  }

  /**
   * The code of what people may open next, or of all screens, one after the other, whenever the line is free. What doesn't
   * come now comes when it is opened, as it does for those who save data.
   */
  async loadAhead(names: readonly RouteName[] = Object.keys(this.#routes) as RouteName[]) {
    if (savesData()) return
    try {
      for (const name of names) {
        do await quietLine()
        while (LoadingOverlay.isBusy)
        await this.load(name)
      }
    } catch (error) {
      Logger.info('NavigationService', error)
    }
  }

  /** Whether its code has come: then it opens at once. */
  isLoaded(name: RouteName) {
    return this.#screens.has(name)
  }

  /** Opens a page that has no name. Nothing shows behind it. */
  openPage<Result = void>(
    render: Render<Result>,
    { leaveBy = 'anything' }: Leaving = {},
  ): Promise<Result | undefined> {
    return this.#push('page', render as Render, leaveBy) as Promise<Result | undefined>
  }

  /**
   * Lays a dialog or sheet over the page. `leaveBy: 'back'` keeps it open at a tap beside it or a pull, `'buttons'`
   * whatever the person does but press one of its own.
   */
  show<Result = void>(
    render: Render<Result>,
    { leaveBy = 'anything' }: Leaving = {},
  ): Promise<Result | undefined> {
    return this.#push('overlay', render as Render, leaveBy) as Promise<Result | undefined>
  }

  /** Leaves everything and starts again from this page: there is no way back. */
  async resetTo<Name extends RouteName>(name: Name, ...[args]: ArgumentsOf<Name>) {
    const reset = ++this.#newestReset
    const Screen = await this.#loadFor(name, () => reset === this.#newestReset)
    if (!Screen) return
    const left = this.state.layers
    this.emit({ layers: [this.#layer('page', drawn(Screen, args), 'anything', () => {})] })
    for (const layer of left) layer.settle(undefined)
  }

  /** One step back, as the system's back button leads: inside the top one, where it has steps, or out of it. */
  back() {
    if (LoadingOverlay.isBusy) return
    const top = this.state.layers.at(-1)
    const step = top && this.steps.nextIn(top.id)
    if (step) step.goBack()
    else if (top?.leaveBy !== 'buttons') this.leave()
  }

  /** Leaves the top one as a whole, whatever step it shows: for its × and its cancel button. */
  leave() {
    const top = this.state.layers.at(-1)
    if (top) void this.#confirmLoss([top], () => top.close())
  }

  /** How often the person can go back. */
  get depth() {
    const layers = this.state.layers.map(({ id }) => id)
    return Math.max(0, layers.length - 1) + this.steps.countIn(layers)
  }

  /** Whether they were left. */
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
   * While its code is on the way nothing else can be tapped: the person would go on at another place, and the screen
   * would open over that. Whoever goes back, or is led elsewhere, doesn't want it any more.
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
    const sign = this.state.layers.at(-1)
    const Screen = await this.#loadFor(name, () => this.state.layers.at(-1) === sign)
    if (!Screen) return void sign?.close()
    return this.#push(kind, drawn(Screen, args), leaveBy, sign) as Promise<ResultOf<Name>>
  }

  /** Nothing when the screen is no longer wanted, or can't be had, which the person is told. */
  async #loadFor(name: RouteName, isWanted: () => boolean) {
    try {
      const Screen = await this.load(name)
      return isWanted() ? Screen : undefined
    } catch (error) {
      if (isWanted()) this.notify({ unavailable: name, error })
      return undefined
    }
  }

  /** On top of the others, or in place of the topmost one. */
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
      // Below the first page there is nothing to show.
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

/** Null when the screen doesn't have the page. */
type PageHost = (name: RouteName, args: unknown) => PageOfHost | null

interface PageOfHost {
  show(): void
  /** Its name, when it begins anew: what is unsaved in it would be lost. */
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

/** The code of a screen did not come: no network, or a newer version has replaced it. */
interface ScreenUnavailable {
  readonly unavailable: RouteName
  readonly error: unknown
}

/** The person is to be asked whether to `leave` what would be lost, or to `stay`. */
export interface LossToConfirm {
  leave(): void
  stay?(): void
}

type Render<Result = unknown> = (close: (result?: Result) => void) => ReactNode
type ResultOf<Name extends RouteName> = RouteTable[Name]['result'] | undefined
