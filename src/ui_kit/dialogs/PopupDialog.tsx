import { Modal, type ModalProps } from './Modal'
import styles from './PopupDialog.module.css'

/**
 * The frame of everything that pops up in the middle of the screen:
 *
 *   const day = await navigation.show<Date>((close) => (
 *     <PopupDialog>
 *       <DialogTitleBar title={t('choose_date')} />
 *       <DayList onPick={close} />
 *     </PopupDialog>
 *   ))
 */
export function PopupDialog({ width, height, radius, ...modal }: PopupDialogProps) {
  return <Modal {...modal} className={styles.popup} style={{ width, height, borderRadius: radius }} />
}

export interface PopupDialogProps extends ModalProps {
  /** Pixels, or any length of CSS: '70%' of the screen, or 'fit-content'. */
  width?: number | string
  /** As high as its content unless told. */
  height?: number | string
  radius?: number | string
}
