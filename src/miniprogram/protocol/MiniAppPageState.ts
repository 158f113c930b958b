import { StateController } from '../../state/StateController'
import type { MiniAppElementHolder } from '../host/MiniAppElementStore'
import type { MiniAppHost } from '../host/MiniAppHost'
import { isMap, type JsonMap } from '../values/readers'

/** What a page, dialog or sheet of a mini-program shows: as its last frame described it. */
export class MiniAppPageState extends StateController<PageContent> {
  constructor(
    private readonly host: MiniAppHost,
    frame?: JsonMap,
  ) {
    super({ scaffold: null, overlays: [] })
    if (frame) this.receiveFrame(frame)
  }

  receiveFrame({ ignoreScaffold, scaffold, overlays }: JsonMap) {
    const { elementStore } = this.host
    const former = elementsOf(this.state)
    this.emit({
      ...(ignoreScaffold !== true && { scaffold: isMap(scaffold) ? elementStore.decode(scaffold) : null }),
      overlays: Array.isArray(overlays) ? overlays.map((overlay) => elementStore.decode(overlay)) : [],
    })
    const present = elementsOf(this.state)
    if (present.length > former.length) this.host.opened++
    for (const element of former) if (!present.includes(element) && !element.parent) element.leave()
  }

  override dispose() {
    for (const element of elementsOf(this.state)) element.leave()
    super.dispose()
  }
}

const elementsOf = ({ scaffold, overlays }: PageContent) => [...(scaffold ? [scaffold] : []), ...overlays]

interface PageContent {
  /** Null before the first frame. */
  readonly scaffold: MiniAppElementHolder | null
  /** Over it, the last one on top. */
  readonly overlays: readonly MiniAppElementHolder[]
}
