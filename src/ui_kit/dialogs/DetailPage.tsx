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
 * One thing that people open, or a form about it. It says its title and width, the place where it stands does the
 * rest: a page, a dialog, or beside a list only the content. One "try again" asks for all of it that failed.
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
  // Beside a list it may take the place of another one by itself, just before a tap meant for that.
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
  // The frame stays when the window changes: another one would lose what is filled in.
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
  /** At the end of its title bar. */
  button?: ReactNode
  children: ReactNode
}
