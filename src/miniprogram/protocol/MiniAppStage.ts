import type { ReactNode } from 'react'
import type { LeaveBy } from '../../ui_kit/navigator/Place'
import type { ValuesOf } from '../values/readers'
import type { alertOptions, dialogOptions, sheetOptions } from './layerOptions'
import type { MiniAppPageState } from './MiniAppPageState'

/** Where a mini-program shows its pages, dialogs and sheets. */
export interface MiniAppStage {
  /** Whether the person sees the mini-program, with nothing else of the application over it. */
  readonly isInFront: boolean
  /** Returns null if the mini-program isn't in front, because it may open nothing then. */
  open(page: MiniAppPageState, frame: LayerFrame): OpenLayer | null
  /**
   * Shows a dialog or sheet of the application over the mini-program. Returns undefined if the person went back, or at
   * once if the mini-program isn't in front.
   */
  show<Result = void>(
    render: (close: (result?: Result) => void) => ReactNode,
    leaveBy?: LeaveBy,
  ): Promise<Result | undefined>
  /** Closes the screen of the mini-program itself, if it can be closed. */
  leave(): void
  /** The size of a page. */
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
