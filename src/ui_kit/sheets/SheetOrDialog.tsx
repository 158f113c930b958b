import { useState } from 'react'
import { DialogTitleBar } from '../dialogs/DialogTitleBar'
import type { ModalProps } from '../dialogs/Modal'
import { PopupDialog } from '../dialogs/PopupDialog'
import { isTabletLayout } from '../look/layout'
import { BottomSheetPanel } from './BottomSheetPanel'

/** Something to choose from: a sheet on phones, a dialog on tablets. */
export function SheetOrDialog({
  title,
  hasBack,
  height = '90%',
  tabletWidth,
  children,
  ...modal
}: SheetOrDialogProps) {
  // The frame stays the same when the window changes, because another one would lose the input.
  const [isTablet] = useState(isTabletLayout)
  const Frame = isTablet ? PopupDialog : BottomSheetPanel
  return (
    <Frame {...modal} height={height} {...(isTablet && { width: tabletWidth })}>
      <DialogTitleBar title={title} hasBack={hasBack} />
      {children}
    </Frame>
  )
}

interface SheetOrDialogProps extends Omit<ModalProps, 'label'> {
  title: string
  /** See `DialogTitleBar`. */
  hasBack?: boolean
  /** Pixels, or any length of CSS: '70%' of the screen, or 'fit-content'. */
  height?: number | string
  /** By default, as wide as other dialogs. */
  tabletWidth?: number | string
}
