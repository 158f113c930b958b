import { ArrowLeft, X } from 'lucide-react'
import type { CSSProperties } from 'react'
import { useController, useControllerState } from '../../state/hooks'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import { useLayout } from '../../ui_kit/look/useLayout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import type { ScreenProps } from '../../ui_kit/navigator/routes'
import { SheetOrDialog } from '../../ui_kit/sheets/SheetOrDialog'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { FileDrawer } from './FileDrawer'
import { FileGroups } from './FileGroups'
import { FilePane } from './FilePane'
import { FileViewerController } from './FileViewerController'
import styles from './FileViewerScreen.module.css'
import { OpinionList } from './OpinionList'
import { PaneDivider, usePaneShare } from './PaneDivider'
import { SignControls } from './SignControls'
import { opinionSteps, viewerGroups } from './viewerContent'
import { type PanePart, partsOf } from './viewerFrame'

/** The files of a document or text: one on phones, up to two side by side on tablets. */
export function FileViewerScreen({ args, close }: ScreenProps<'/PDFViewerScreen'>) {
  const t = useTexts()
  const viewer = useController(() => new FileViewerController(args))
  const isTablet = useLayout() === 'tablet'
  const frame = useControllerState(viewer)
  // If a tablet's window is made as small as a phone, it has room for only one file.
  const isRightShown = frame.isRightShown && (isTablet || !frame.isLeftShown)
  const { panes, hasTab } = partsOf({ ...frame, isRightShown })
  const [share, setShare] = usePaneShare()
  const groups = viewerGroups(args, t)
  const steps = opinionSteps(args)
  const isSplit = panes.length > 1

  const openDrawer = (part: PanePart) =>
    navigation.show((close) => (
      <FileDrawer groups={groups} pane={viewer.panes[part.side]} onClose={() => close()} />
    ))
  const openOpinions = (part: PanePart) =>
    navigation.show((close) => (
      <SheetOrDialog title={t('list_opinion')} height="70%" tabletWidth="80%">
        <OpinionList steps={steps ?? []} pane={viewer.panes[part.side]} onShown={() => close()} />
      </SheetOrDialog>
    ))

  const paneOf = (part: PanePart) => {
    const { side, isOpen, hasBack, canClose } = part
    const pane = viewer.panes[side]
    return isOpen ? (
      <FilePane
        pane={pane}
        isSplit={isSplit}
        onBack={hasBack ? () => close() : undefined}
        onClose={canClose ? () => viewer.paneTurned(side, false) : undefined}
        onReadingMode={() => viewer.readingModeChanged(side)}
        onOpinions={steps ? () => openOpinions(part) : undefined}
      />
    ) : (
      <section className={styles.list} aria-label={t('list_file')}>
        <header className={styles.bar}>
          {hasBack && <IconButton icon={ArrowLeft} label={t('back')} onClick={() => close()} />}
          <h1>{t('select_file')}</h1>
          {canClose && <IconButton icon={X} label={t('close')} onClick={() => viewer.paneHidden(side)} />}
        </header>
        <FileGroups groups={groups} pane={pane} onShown={() => viewer.paneTurned(side, true)} />
      </section>
    )
  }

  const [first, second] = panes
  return (
    <main className={styles.viewer} style={{ '--share': isSplit ? share / 500 : 1 } as CSSProperties}>
      {first && (
        <div key={first.side} className={styles.first}>
          {paneOf(first)}
        </div>
      )}
      {second && <PaneDivider share={share} onChange={setShare} />}
      {second && (
        <div key={second.side} className={styles.second}>
          {paneOf(second)}
        </div>
      )}
      {hasTab && first && groups.length > 0 && (
        <button type="button" className={styles.tab} onClick={() => openDrawer(first)}>
          <span>{t('list_file')}</span>
        </button>
      )}
      {args.signing && <SignControls signing={args.signing} onDone={close} />}
    </main>
  )
}
