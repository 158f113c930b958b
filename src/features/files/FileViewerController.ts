import type { FileToShow } from '../../shared/files/openAttachedFile'
import { StateController } from '../../state/StateController'
import { PaneController } from './PaneController'
import type { Side, ViewerFrame } from './viewerFrame'

export class FileViewerController extends StateController<ViewerFrame> {
  readonly panes: Readonly<Record<Side, PaneController>>

  constructor(opened: FileToShow) {
    super({ isLeftShown: true, isRightShown: false, isLeftOpen: true, isRightOpen: false })
    this.panes = { left: this.own(new PaneController(opened)), right: this.own(new PaneController(opened)) }
  }

  get isSplit() {
    return this.state.isLeftShown && this.state.isRightShown
  }

  /** Changes from one pane to two, or back to the one on `side`. */
  readingModeChanged(side: Side) {
    const isSplit = !this.isSplit
    this.emit({ isLeftShown: isSplit || side === 'left', isRightShown: isSplit || side === 'right' })
  }

  paneHidden(side: Side) {
    this.emit(side === 'left' ? { isLeftShown: false } : { isRightShown: false })
  }

  /** Shows the pane's file, or the list of files if `isOpen` is false. */
  paneTurned(side: Side, isOpen: boolean) {
    this.emit(side === 'left' ? { isLeftOpen: isOpen } : { isRightOpen: isOpen })
  }
}
