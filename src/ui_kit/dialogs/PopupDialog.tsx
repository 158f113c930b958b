import { Modal, type ModalProps } from './Modal'
import styles from './PopupDialog.module.css'

/**
 * The frame of all dialogs in the middle of the screen. Content that scrolls needs `flex: auto`. With `flex: 1`, Safari
 * gives it no height if the dialog is as high as its content.
 *
 *   const day = await navigation.show<Date>((close) => (
 *     <PopupDialog>
 *       <DialogTitleBar title={t('choose_date')} />
 *       <DayList onPick={close} />
 *     </PopupDialog>
 *   ))
 */
export function PopupDialog({ width, height, ...modal }: PopupDialogProps) {
  return <Modal {...modal} className={styles.popup} style={{ width, height }} />
}

export interface PopupDialogProps extends ModalProps {
  /** Pixels, or any length of CSS: '70%' of the screen, or 'fit-content'. */
  width?: number | string
  /** By default, the dialog is as high as its content. */
  height?: number | string
}
