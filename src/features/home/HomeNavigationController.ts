import { ParleyUnreadChanged } from '../../services/parley/ParleyUnreadChanged'
import { eventBus } from '../../state/EventBus'
import { SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { keyOf, type MainPage } from './mainPages'

/** Knows which page of the main screen is shown. The pages shown before stay as they were left. */
export class HomeNavigationController extends StateController<HomeNavigationState> {
  constructor(first: MainPage) {
    const session = SessionStore.current
    super({
      selected: first,
      opened: withPage(new Map(), first),
      isMenuOpen: false,
      parleyUnread: session.unreadTotal,
    })
    this.own(
      eventBus.on(ParleyUnreadChanged, ({ count }) => {
        session.unreadTotal = count
        this.emit({ parleyUnread: count })
      }),
    )
  }

  /** Shows this page. If there are `args`, the page starts again with them. */
  pageSelected(page: MainPage, args?: unknown) {
    this.emit({ selected: page, opened: withPage(this.state.opened, page, args) })
  }

  menuToggled(isMenuOpen = !this.state.isMenuOpen) {
    this.emit({ isMenuOpen })
  }
}

/**
 * Adds or restarts a page. The other pages stay in their order, because a page that moves in the DOM loses its scroll
 * position.
 */
function withPage(opened: OpenPages, page: MainPage, args?: unknown): OpenPages {
  const key = keyOf(page)
  const former = opened.get(key)
  if (former && args === undefined) return opened
  const listKind = page.list?.kind
  return new Map(opened).set(key, {
    route: page.route,
    args: args ?? (listKind === undefined ? undefined : { listKind }),
    opening: (former?.opening ?? 0) + 1,
  })
}

export interface HomeNavigationState {
  readonly selected: MainPage
  readonly opened: OpenPages
  readonly isMenuOpen: boolean
  readonly parleyUnread: number
}

/** The opened pages. The keys come from `keyOf`. */
export type OpenPages = ReadonlyMap<
  string,
  {
    readonly route: MainPage['route']
    readonly args: unknown
    /** Counts how often the page has started. */
    readonly opening: number
  }
>
