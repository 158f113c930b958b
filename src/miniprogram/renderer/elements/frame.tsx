import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { useModalTitleId } from '../../../ui_kit/dialogs/Modal'
import { followPull } from '../../../ui_kit/lists/pull'
import { useBackStep } from '../../../ui_kit/navigator/useBackStep'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { colour } from '../../values/colours'
import { size } from '../../values/lengths'
import { choice, flag, number, or, required, strictText, text } from '../../values/readers'
import { Box } from '../Box'
import { Cell } from '../Cell'
import { part } from '../elementReaders'
import { type Drawn, kind } from '../kinds'
import styles from './frame.module.css'

const scaffoldTable = {
  body: part,
  appBar: part,
  appBarHeight: size,
  bottomNavigationBar: part,
  floatingActionButton: part,
  floatingActionButtonLocation: required(strictText),
  bottomSheet: part,
  drawer: part,
  endDrawer: part,
  drawerEnableOpenDragGesture: or(flag, true),
  drawerEdgeDragWidth: or(number, 20),
  drawerDragStartBehavior: required(choice('down', 'start')),
  drawerScrimColor: colour,
  backgroundColor: colour,
  resizeToAvoidBottomInset: flag,
  extendBodyBehindAppBar: or(flag, false),
  primary: or(flag, true),
  restorationId: text,
}

type Side = 'start' | 'end'

/** A page with its bars, its floating button and its drawers. */
function Scaffold({ element, ...scaffold }: Drawn<typeof scaffoldTable>) {
  const { appBar, appBarHeight, bottomNavigationBar, drawer, endDrawer } = scaffold
  const [open, setOpen] = useState<Side | null>(null)
  const drawers = { start: drawer, end: endDrawer }
  useBackStep(open !== null && drawers[open] !== undefined, () => setOpen(null))

  useEffect(() => {
    const { hashCode, store } = element
    if (hashCode === null) return
    const known = store.host.controllers.drawers
    const moves = {
      open: setOpen,
      close: (side: Side) => setOpen((present) => (present === side ? null : present)),
    }
    known.set(hashCode, moves)
    return () => {
      if (known.get(hashCode) === moves) known.delete(hashCode)
    }
  }, [element])

  const frame = useEdgePull(
    scaffold.drawerEdgeDragWidth,
    (side) => scaffold.drawerEnableOpenDragGesture && open === null && drawers[side] !== undefined,
    setOpen,
  )
  const isInDialog = useModalTitleId() !== undefined
  const statusBar = scaffold.primary && !isInDialog ? 'env(safe-area-inset-top)' : '0px'
  const barHeight = appBarHeight && Number.isFinite(appBarHeight.height) ? appBarHeight.height : undefined
  return (
    <Box
      ref={frame}
      className={styles.scaffold}
      width={Number.POSITIVE_INFINITY}
      height={Number.POSITIVE_INFINITY}
      style={{ background: scaffold.backgroundColor, '--drawer-scrim': scaffold.drawerScrimColor }}
    >
      {appBar && (
        <Cell
          x="tight"
          y={barHeight === undefined ? 'open' : 'tight'}
          className={`${styles.bar} ${styles.topBar}`}
          style={{ height: barHeight, '--status-bar': statusBar }}
        >
          {appBar}
        </Cell>
      )}
      <div className={styles.middle}>
        <Cell
          x="loose"
          y="loose"
          className={styles.body}
          style={{
            top: scaffold.extendBodyBehindAppBar ? `calc(${-(barHeight ?? 0)}px - ${statusBar})` : 0,
          }}
        >
          {scaffold.body}
        </Cell>
        {scaffold.bottomSheet && (
          <Cell x="tight" y="loose" className={styles.sheet}>
            {scaffold.bottomSheet}
          </Cell>
        )}
        {scaffold.floatingActionButton && (
          <Cell
            x="open"
            y="open"
            className={`${styles.floating} ${placeOf(scaffold.floatingActionButtonLocation)}`}
          >
            {scaffold.floatingActionButton}
          </Cell>
        )}
      </div>
      {bottomNavigationBar && (
        <Cell x="tight" y="open" className={styles.bar}>
          {bottomNavigationBar}
        </Cell>
      )}
      <Drawer side="start" isOpen={open === 'start'} onClose={() => setOpen(null)}>
        {drawer}
      </Drawer>
      <Drawer side="end" isOpen={open === 'end'} onClose={() => setOpen(null)}>
        {endDrawer}
      </Drawer>
    </Box>
  )
}

/**
 * Reads a name such as "FloatingActionButtonLocation.miniEndFloat". With any other text, the button floats at the end.
 */
function placeOf(location: string) {
  const [, side = 'End', height = 'Float'] =
    /^FloatingActionButtonLocation\.(?:mini)?(start|center|end)(Top|Float|Docked|Contained)$/i.exec(
      location,
    ) ?? []
  return [side.toLowerCase(), height.toLowerCase()].map((name) => styles[name]).join(' ')
}

/** The content is drawn when the drawer first opens. After that, it keeps its state while the drawer is closed. */
function Drawer({ side, isOpen, onClose, children }: DrawerProps) {
  const t = useTexts()
  const [isDrawn, setDrawn] = useState(isOpen)
  if (isOpen && !isDrawn) setDrawn(true)
  if (!children) return null
  return (
    <div className={styles.drawer} data-side={side} data-open={isOpen || undefined} inert={!isOpen}>
      <button type="button" tabIndex={-1} aria-label={t('close')} onClick={onClose} />
      <Cell x="loose" y="tight" className={styles.panel}>
        {isDrawn && children}
      </Cell>
    </div>
  )
}

interface DrawerProps {
  side: Side
  isOpen: boolean
  onClose(): void
  children: ReactNode
}

/** Opens a drawer when a finger pulls from the left or right edge of the page, if `mayOpen` allows it. */
function useEdgePull(edge: number, mayOpen: (side: Side) => boolean, onOpen: (side: Side) => void) {
  const frame = useRef<HTMLDivElement>(null)
  const sideAt = useEffectEvent((x: number) => {
    const { left = 0, right = 0 } = frame.current?.getBoundingClientRect() ?? {}
    const side = x - left < edge ? 'start' : right - x < edge ? 'end' : null
    return side && mayOpen(side) ? side : null
  })
  const open = useEffectEvent(onOpen)
  useEffect(() => {
    if (!frame.current) return
    let side: Side | null = null
    const pulled = (distance: number) => side && distance >= 40 && open(side)
    return followPull(frame.current, pulled, pulled, ({ clientX }) => {
      side = sideAt(clientX)
      return side && (side === 'start' ? 'right' : 'left')
    })
  }, [])
  return frame
}

export const frameElements = {
  mp_scaffold: kind(scaffoldTable, Scaffold),
  /** Draws nothing: the bar of a page is the attribute `appBar` of its scaffold. */
  app_bar: kind({}, () => <div />),
}
