import { Modal, type ModalProps } from './Modal'
import styles from './PopupDialog.module.css'

/**
 * The frame of everything that pops up in the middle of the screen. What scrolls in it takes `flex: auto`: in a dialog
 * as high as its content Safari gives `flex: 1` no height at all.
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
  /** As high as its content unless told. */
  height?: number | string
}
