/**
 * The state of the two panes of the file viewer. A pane that is open shows a file. Otherwise it shows the list of
 * files.
 */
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

/**
 * Returns the visible panes and their buttons. If only one pane is visible and shows a file, it has a tab that
 * people can press to see the list of files.
 */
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
