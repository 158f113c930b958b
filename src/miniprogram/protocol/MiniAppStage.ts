import type { ReactNode } from 'react'
import type { LeaveBy } from '../../ui_kit/navigator/Place'
import type { ValuesOf } from '../values/readers'
import type { alertOptions, dialogOptions, sheetOptions } from './layerOptions'
import type { MiniAppPageState } from './MiniAppPageState'

/** Where a mini-program shows its pages, dialogs and sheets. */
export interface MiniAppStage {
  /** Whether the person looks at the mini-program, and nothing of others lies over it. */
  readonly isInFront: boolean
  /** Null while the person is elsewhere: nothing may open there. */
  open(page: MiniAppPageState, frame: LayerFrame): OpenLayer | null
  /**
   * Lays a dialog or sheet of the application over the mini-program. Undefined when the person went back, and at
   * once when they are elsewhere.
   */
  show<Result = void>(
    render: (close: (result?: Result) => void) => ReactNode,
    leaveBy?: LeaveBy,
  ): Promise<Result | undefined>
  /** Closes the screen of the mini-program itself, where it can be closed. */
  leave(): void
  /** Width and height that a page has. */
  readonly viewport: { readonly width: number; readonly height: number }
}

export interface OpenLayer {
  close(): void
  readonly gone: Promise<unknown>
}

export type LayerFrame =
  | { readonly kind: 'page' }
  | ({ readonly kind: 'sheet' } & ValuesOf<typeof sheetOptions>)
  | ({ readonly kind: 'dialog' } & ValuesOf<typeof dialogOptions>)
  | ({ readonly kind: 'alert' } & ValuesOf<typeof alertOptions>)
