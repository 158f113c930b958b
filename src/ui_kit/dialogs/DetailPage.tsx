import { type ReactNode, useContext, useLayoutEffect, useState } from 'react'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import { PartsOfDetail, type Retried } from '../lists/useFailedLoad'
import { PageTitleBar } from '../navigator/PageTitleBar'
import { InSight, Place } from '../navigator/Place'
import styles from './DetailPage.module.css'
import { DialogTitleBar } from './DialogTitleBar'
import { useModalTitleId } from './Modal'
import { PopupDialog, type PopupDialogProps } from './PopupDialog'

/**
 * Shows the details of one thing, such as a document, or a form about it. Depending on where it opens, this is a page,
 * a dialog, or an area beside a list. One "try again" reloads all parts that have failed.
 *
 *   <DetailPage title={t('detail_task')} width="85%">…</DetailPage>
 *   await navigation.openDetail('/taskDetail', { id: 7, indexTabSelected: 1 })
 */
export function DetailPage({ title, button, width = '75%', height = '100%', children }: DetailPageProps) {
  const { layer, isBesideList } = useContext(Place)
  const isInSight = useContext(InSight)
  const isInDialog = useModalTitleId() !== undefined
  const [parts] = useState(() => new Set<Retried>())
  const content = <PartsOfDetail value={parts}>{children}</PartsOfDetail>
  // Beside a list, this detail may replace another one without a tap. A tap at that moment was meant for the other one,
  // so it is ignored.
  useLayoutEffect(() => {
    if (isBesideList && isInSight) ignoreSecondTap()
  }, [])
  if (isInDialog) return content
  if (isBesideList) {
    return (
      <section className={styles.page} aria-label={title}>
        {content}
      </section>
    )
  }
  // The layer stays the same when the window changes its size. If this depended on the size, people could lose their
  // input.
  if (layer?.kind === 'overlay') {
    return (
      <PopupDialog width={width} height={height}>
        <DialogTitleBar title={title}>{button}</DialogTitleBar>
        {content}
      </PopupDialog>
    )
  }
  return (
    <main className={styles.page}>
      <PageTitleBar title={title}>{button}</PageTitleBar>
      {content}
    </main>
  )
}

export interface DetailPageProps extends Pick<PopupDialogProps, 'width' | 'height'> {
  title: string
  /** Stands at the end of the title bar. */
  button?: ReactNode
  children: ReactNode
}
