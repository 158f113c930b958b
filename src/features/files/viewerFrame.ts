/** What stands on the screen. A pane shows its file, or the list from which one is chosen. */
export interface ViewerFrame {
  readonly isLeftShown: boolean
  readonly isRightShown: boolean
  readonly isLeftOpen: boolean
  readonly isRightOpen: boolean
}

export type Side = 'left' | 'right'

export interface PanePart {
  readonly side: Side
  readonly isOpen: boolean
  /** The first pane leads out of the viewer. */
  readonly hasBack: boolean
  /** Puts the file away for the list, and the list with its pane. */
  readonly canClose: boolean
}

/** Which panes and controls show. The tab opens the list over a file that stands alone. */
export function partsOf(frame: ViewerFrame): {
  readonly panes: readonly PanePart[]
  readonly hasTab: boolean
} {
  const isSplit = frame.isLeftShown && frame.isRightShown
  const panes: readonly PanePart[] = [
    { side: 'left', isOpen: frame.isLeftOpen, hasBack: true, canClose: isSplit },
    { side: 'right', isOpen: frame.isRightOpen, hasBack: !isSplit, canClose: isSplit || frame.isRightOpen },
  ]
  const shown = panes.filter(({ side }) => (side === 'left' ? frame.isLeftShown : frame.isRightShown))
  return { panes: shown, hasTab: !isSplit && shown[0]?.isOpen === true }
}
