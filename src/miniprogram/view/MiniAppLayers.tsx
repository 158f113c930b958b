import { type ReactNode, useEffect, useRef } from 'react'
import { Modal } from '../../ui_kit/dialogs/Modal'
import { PopupDialog } from '../../ui_kit/dialogs/PopupDialog'
import { followPull } from '../../ui_kit/lists/pull'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { alertOptions, dialogOptions, sheetOptions } from '../protocol/layerOptions'
import { RoomContext } from '../renderer/Box'
import type { ValuesOf } from '../values/readers'
import styles from './MiniAppLayers.module.css'

/** A sheet that looks as the script wants. Without a colour, only its content is visible. */
export function MiniAppSheet({ label, radius, children, ...sheet }: MiniAppSheetProps) {
  const t = useTexts()
  const { constraints, elevation = 1, clipBehavior = 'none' } = sheet
  return (
    <div
      ref={usePullDown(sheet.enableDrag === true && sheet.isDismissible === true)}
      className={styles.layer}
      style={{ '--barrier': sheet.barrierColor ?? 'transparent' } as object}
    >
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
      >
        <RoomContext value={{ x: 'tight', y: 'loose' }}>{children}</RoomContext>
      </Modal>
    </div>
  )
}

interface MiniAppSheetProps extends Partial<ValuesOf<typeof sheetOptions>> {
  /** The name for screen readers. */
  label?: string
  radius?: number
  children: ReactNode
}

/** Lets people pull the sheet inside this element down by its upper edge. Below that edge, the finger scrolls. */
function usePullDown(isOn: boolean) {
  const layer = useRef<HTMLDivElement>(null)
  useEffect(() => {
    if (!layer.current || !isOn) return
    let sheet: HTMLElement | null = null
    const pull = (distance: number) => sheet?.style.setProperty('translate', `0 ${distance}px`)
    const release = (distance: number) => {
      // `leave` may ask whether unsaved input may be lost. The sheet moves back first, because the person may stay.
      sheet?.style.removeProperty('translate')
      if (distance >= 80) navigation.leave()
    }
    return followPull(layer.current, pull, release, ({ target, clientY }) => {
      sheet = (target as Element).closest<HTMLElement>('[role="dialog"]')
      return sheet && clientY - sheet.getBoundingClientRect().top <= 48 ? 'down' : null
    })
  }, [isOn])
  return layer
}

/** A dialog that looks like those of the application. */
export function MiniAppAlert({ barrierColor, barrierLabel, children }: MiniAppAlertProps) {
  const t = useTexts()
  return (
    <div className={styles.layer} style={{ '--barrier': barrierColor } as object}>
      <PopupDialog label={barrierLabel ?? t('parley_text')}>{children}</PopupDialog>
    </div>
  )
}

type MiniAppAlertProps = ValuesOf<typeof alertOptions> & { children: ReactNode }

export function MiniAppDialog({ children, ...dialog }: MiniAppDialogProps) {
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

type MiniAppDialogProps = ValuesOf<typeof dialogOptions> & { children: ReactNode }
