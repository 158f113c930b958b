import type { PointerEvent, ReactNode } from 'react'
import { Modal } from '../../ui_kit/dialogs/Modal'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { followSwipe } from '../../ui_kit/sheets/swipe'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { dialogOptions, sheetOptions } from '../protocol/layerOptions'
import { RoomContext } from '../renderer/Box'
import type { ValuesOf } from '../values/readers'
import styles from './MiniAppLayers.module.css'

/** A sheet as the script wants it. Nothing is drawn but its content, unless it has a colour. */
export function MiniAppSheet({ label, radius, children, ...sheet }: MiniAppSheetProps) {
  const t = useTexts()
  const { constraints, elevation = 1, clipBehavior = 'none' } = sheet
  return (
    <div className={styles.layer} style={{ '--barrier': sheet.barrierColor ?? 'transparent' } as object}>
      <Modal
        label={label ?? t('parley_text')}
        className={styles.sheet}
        style={{
          ...constraints,
          maxHeight: constraints?.maxHeight ?? (sheet.isScrollControlled ? '100%' : '56.25%'),
          borderRadius: radius,
          background: sheet.backgroundColor,
          boxShadow: sheet.backgroundColor && `0 0 ${elevation * 4}px var(--ink-25)`,
          overflow: clipBehavior === 'none' ? undefined : 'clip',
        }}
        onPointerDown={sheet.enableDrag && sheet.isDismissible ? pullDown : undefined}
      >
        <RoomContext value={{ x: 'tight', y: 'loose' }}>{children}</RoomContext>
      </Modal>
    </div>
  )
}

interface MiniAppSheetProps extends Partial<ValuesOf<typeof sheetOptions>> {
  /** For screen readers. */
  label?: string
  radius?: number
  children: ReactNode
}

/** Below its upper edge the finger scrolls. */
function pullDown(event: PointerEvent<HTMLElement>) {
  const sheet = event.currentTarget
  if (event.clientY - sheet.getBoundingClientRect().top > 48) return
  followSwipe(event, sheet, {
    allow: ({ y }) => ({ x: 0, y: Math.max(0, y) }),
    distance: 80,
    onDismiss: () => navigation.leave(),
  })
}

/** A dialog anywhere on the page. */
export function MiniAppDialog({
  children,
  ...dialog
}: ValuesOf<typeof dialogOptions> & { children: ReactNode }) {
  const { width, height, dialogPosition, radius, barrierColor, barrierLabel } = dialog
  const t = useTexts()
  const [x, y] = [(dialogPosition.x + 1) * 50, (dialogPosition.y + 1) * 50]
  return (
    <div className={styles.layer} style={{ '--barrier': barrierColor } as object}>
      <Modal
        label={barrierLabel ?? t('parley_text')}
        className={styles.dialog}
        style={{
          width,
          height,
          left: `${x}%`,
          top: `${y}%`,
          translate: `-${x}% -${y}%`,
          borderRadius: radius,
        }}
      >
        <RoomContext
          value={{ x: width === undefined ? 'loose' : 'tight', y: height === undefined ? 'loose' : 'tight' }}
        >
          {children}
        </RoomContext>
      </Modal>
    </div>
  )
}
