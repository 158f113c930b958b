import { StateController } from '../../state/StateController'
import type { MiniAppElementHolder } from '../host/MiniAppElementStore'
import type { MiniAppHost } from '../host/MiniAppHost'
import { isMap, type JsonMap } from '../values/readers'

/** The content of a page, dialog or sheet of a mini-program, as the script has last described it. */
export class MiniAppPageState extends StateController<PageContent> {
  /** The scaffold and the overlays are children of these two elements, which are never drawn. */
  readonly #page: MiniAppElementHolder
  readonly #overlays: MiniAppElementHolder

  constructor(
    private readonly host: MiniAppHost,
    frame?: JsonMap,
  ) {
    super({ scaffold: null, overlays: [] })
    this.#page = host.elementStore.decode({})
    this.#overlays = host.elementStore.decode({}, this.#page)
    if (frame) this.receiveFrame(frame)
  }

  receiveFrame({ ignoreScaffold, scaffold, overlays }: JsonMap) {
    const former = countOf(this.state)
    if (ignoreScaffold !== true) this.#page.changed({ children: isMap(scaffold) ? [scaffold] : [] })
    this.#overlays.changed({ children: Array.isArray(overlays) ? overlays : [] })
    this.emit({
      scaffold: this.#page.state.children?.[0] ?? null,
      overlays: this.#overlays.state.children ?? [],
    })
    if (countOf(this.state) > former) this.host.opened++
  }

  override dispose() {
    this.#page.leave()
    super.dispose()
  }
}

const countOf = ({ scaffold, overlays }: PageContent) => Number(scaffold !== null) + overlays.length

interface PageContent {
  /** Null until the script has described the page. */
  readonly scaffold: MiniAppElementHolder | null
  /** Elements over the scaffold, the top one last. */
  readonly overlays: readonly MiniAppElementHolder[]
}
