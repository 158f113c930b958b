import type { PointerEvent } from 'react'
import { Modal, type ModalProps, useLeaveBy } from '../dialogs/Modal'
import { navigation } from '../navigator/NavigationService'
import styles from './BottomSheetPanel.module.css'
import { followSwipe } from './swipe'

/**
 * A sheet that slides up from the bottom of the screen. People can close it by pulling down its header.
 *
 *   const unit = await navigation.show<Unit>((close) => (
 *     <BottomSheetPanel height="90%">
 *       <DialogTitleBar title={t('choose_unit')} />
 *       <UnitList onPick={close} />
 *     </BottomSheetPanel>
 *   ))
 */
export function BottomSheetPanel({ height = '70%', children, ...modal }: BottomSheetPanelProps) {
  const canPull = useLeaveBy() === 'anything'
  return (
    <Modal
      {...modal}
      className={styles.sheet}
      style={{ height }}
      onPointerDown={canPull ? pullDown : undefined}
    >
      {canPull && <div className={styles.handle} />}
      {children}
    </Modal>
  )
}

interface BottomSheetPanelProps extends ModalProps {
  /** Pixels, or any length of CSS: '90%' of the screen, or 'fit-content'. */
  height?: number | string
}

function pullDown(event: PointerEvent<HTMLElement>) {
  if (!(event.target as Element).closest(`.${styles.sheet} > :is(.${styles.handle}, header)`)) return
  const sheet = event.currentTarget
  followSwipe(event, sheet, {
    allow: ({ y }) => ({ x: 0, y: Math.max(0, y) }),
    distance: 80,
    onDismiss() {
      // Puts the sheet back, because people may stay if they are asked about unsaved input.
      sheet.style.translate = ''
      navigation.leave()
    },
  })
}
