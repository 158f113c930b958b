import type { FileToShow } from '../../shared/files/openAttachedFile'
import { StateController } from '../../state/StateController'
import { PaneController } from './PaneController'
import type { Side, ViewerFrame } from './viewerFrame'

/** One file on phones; on tablets a second one can stand beside it. */
export class FileViewerController extends StateController<ViewerFrame> {
  readonly panes: Readonly<Record<Side, PaneController>>

  constructor(opened: FileToShow) {
    super({ isLeftShown: true, isRightShown: false, isLeftOpen: true, isRightOpen: false })
    this.panes = { left: this.own(new PaneController(opened)), right: this.own(new PaneController(opened)) }
  }

  get isSplit() {
    return this.state.isLeftShown && this.state.isRightShown
  }

  /** From one pane to both, or back to the one in which it was asked for. */
  readingModeChanged(side: Side) {
    const isSplit = !this.isSplit
    this.emit({ isLeftShown: isSplit || side === 'left', isRightShown: isSplit || side === 'right' })
  }

  paneHidden(side: Side) {
    this.emit(side === 'left' ? { isLeftShown: false } : { isRightShown: false })
  }

  /** Shows the pane's file, or the list in its place. */
  paneTurned(side: Side, isOpen: boolean) {
    this.emit(side === 'left' ? { isLeftOpen: isOpen } : { isRightOpen: isOpen })
  }
}
