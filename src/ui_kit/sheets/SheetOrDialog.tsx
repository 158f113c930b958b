import { useState } from 'react'
import { DialogTitleBar } from '../dialogs/DialogTitleBar'
import type { ModalProps } from '../dialogs/Modal'
import { PopupDialog } from '../dialogs/PopupDialog'
import { isTabletLayout } from '../look/layout'
import { BottomSheetPanel } from './BottomSheetPanel'

/** The frame for a choice: a sheet on phones, a dialog on tablets. */
export function SheetOrDialog({
  title,
  hasBack,
  height = '90%',
  tabletWidth,
  children,
  ...modal
}: SheetOrDialogProps) {
  // Keeps the first frame, even if the size of the window changes. With another frame, people would lose their input.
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
  /** By default, the dialog is as wide as others. */
  tabletWidth?: number | string
}
