/** The panes on the screen. An open pane shows its file, the others show the list of files. */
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
  /** Only the first pane has the button that leaves the viewer. */
  readonly hasBack: boolean
  /** Whether the pane has a button that returns from the file to the list, or hides the list with its pane. */
  readonly canClose: boolean
}

/** Returns the visible panes and their buttons. A single open file has a tab, which opens the list over it. */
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
