import { RotateCw } from 'lucide-react'
import { type UIEvent, useEffect, useRef, useState } from 'react'
import { useControllerState } from '../../../state/hooks'
import { LogoLoadingIndicator } from '../../../ui_kit/busy/LogoLoadingIndicator'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { PageTitleBar } from '../../../ui_kit/navigator/PageTitleBar'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { tapListener } from '../../../ui_kit/zoom/taps'
import { watchFingers } from '../../../ui_kit/zoom/watchFingers'
import { transformOf, unzoomed, zoomedAt, zoomedBy } from '../../../ui_kit/zoom/zoom'
import { captionOf } from './captions'
import type { DashboardReportController } from './DashboardReportController'
import { ReportAttachmentTile } from './ReportAttachmentTile'
import { ReportFilterPanel } from './ReportFilterPanel'
import styles from './ReportPages.module.css'
import { ReportStrip } from './ReportStrip'

/** Shows one picture at a time. A tap shows or hides the bars over it, a double tap enlarges it. */
export function ReportPages({ controller }: { controller: DashboardReportController }) {
  const t = useTexts()
  const { rows, status } = useControllerState(controller.reports)
  const [index, setIndex] = useState(0)
  const [areBarsShown, setBarsShown] = useState(false)
  const [zoom, setZoom] = useState(unzoomed)
  const pages = useRef<HTMLDivElement>(null)
  const shown = rows[index]

  const [tapped] = useState(() =>
    tapListener(
      () => setBarsShown((areShown) => !areShown),
      (place, size) => setZoom(({ scale }) => (scale > 1 ? unzoomed : zoomedAt(place, size))),
    ),
  )
  useEffect(() => {
    if (!pages.current) return
    return watchFingers(pages.current, (move) =>
      setZoom((zoom) => (zoom.scale > 1 || move.after.length > 1 ? zoomedBy(zoom, move) : zoom)),
    )
  }, [])

  const follow = ({ currentTarget: { scrollLeft, clientWidth } }: UIEvent<HTMLElement>) => {
    const next = Math.round(scrollLeft / clientWidth)
    if (next === index) return
    setIndex(next)
    setZoom(unzoomed)
    if (next >= rows.length - 2) void controller.reports.loadMore()
  }
  const turnTo = (next: number) => {
    setZoom(unzoomed)
    pages.current?.scrollTo({ left: next * pages.current.clientWidth })
  }
  const retry = { label: t('reload_page'), icon: RotateCw, run: () => controller.reports.retry() }
  const openFilter = () => {
    void controller.catalogue.show()
    void navigation.show((close) => <ReportFilterPanel controller={controller} onClose={close} />)
  }

  return (
    <main className={styles.viewer} data-bars={areBarsShown || !shown || undefined}>
      {rows.length > 0 ? (
        <div ref={pages} className={styles.pages} data-zoomed={zoom.scale > 1 || undefined} onScroll={follow}>
          {rows.map((report) => (
            <button
              key={report.id}
              type="button"
              className={styles.page}
              aria-expanded={areBarsShown}
              tabIndex={report === shown ? 0 : -1}
              onClick={tapped}
            >
              <span style={report === shown ? { transform: transformOf(zoom) } : undefined}>
                <ReportAttachmentTile controller={controller} report={report} />
              </span>
            </button>
          ))}
          {status !== 'ready' && (
            <div className={styles.further}>
              {status === 'moreFailed' ? (
                <EmptyDataView message={t('not_data')} action={retry} />
              ) : (
                <LogoLoadingIndicator message={t('text_loading')} size={40} />
              )}
            </div>
          )}
        </div>
      ) : (
        <EmptyDataView message={t('no_data')} />
      )}
      <div className={styles.title}>
        <PageTitleBar title={shown ? captionOf(shown) : t('report_pictures')} />
      </div>
      {areBarsShown && shown && <ReportStrip controller={controller} shown={shown} onChoose={turnTo} />}
      <button type="button" className={styles.filter} onClick={openFilter}>
        <span>{t('text_filter')}</span>
      </button>
    </main>
  )
}
