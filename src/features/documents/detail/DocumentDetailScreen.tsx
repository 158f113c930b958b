import { type UIEvent, useRef, useState } from 'react'
import { DocumentTab } from '../../../services/documents/DocumentTab'
import { PromulgationNotice } from '../../../shared/documents/PromulgationNotice'
import { useControllerState, useEarlyController } from '../../../state/hooks'
import { DetailPage } from '../../../ui_kit/dialogs/DetailPage'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { NamedScreen } from '../../../ui_kit/navigator/NamedScreen'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { usePageShown } from '../../../ui_kit/navigator/usePageShown'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { DocumentDetailLoader } from './DocumentDetailLoader'
import styles from './DocumentDetailScreen.module.css'
import { DocumentSections } from './DocumentSections'
import { DocumentSummaryCard } from './DocumentSummaryCard'
import { showMoreInfo } from './MoreInfoPanel'
import { MoreInformationButton } from './MoreInformationButton'
import { ReadableDocument } from './ReadableDocument'
import { hasActions } from './rules'

/** A received document. Each part appears as soon as it has loaded. */
export function DocumentDetailScreen({ args: opened, close }: ScreenProps<'detail_document'>) {
  const t = useTexts()
  const loader = useEarlyController(opened, () => {
    const loader = new DocumentDetailLoader(opened)
    loader.loadRequested()
    return loader
  })
  usePageShown(() => loader.reloadRequested())
  const { value: detail } = useControllerState(loader.info)
  const [isScrolledDown, followScroll] = useScrollDirection()
  const { document, documentTypeId } = opened

  return (
    <DetailPage title={t('detail_document')} width="70%">
      <ReadableDocument info={loader.info}>
        <div className={styles.content}>
          <div className={styles.sections} onScroll={followScroll}>
            {documentTypeId === DocumentTab.toComment && detail && (
              <PromulgationNotice opinion={detail.opinionPromulgate} person={detail.opinionPromulgateUser} />
            )}
            <div className={styles.summary}>
              <LoadedView loaded={loader.info}>
                {(detail) => <DocumentSummaryCard detail={detail} opened={opened} />}
              </LoadedView>
            </div>
            <DocumentSections loader={loader} />
          </div>
          {detail && (
            <MoreInformationButton
              isCompact={isScrolledDown}
              onPress={() => showMoreInfo({ detail, opened })}
            />
          )}
        </div>
        {detail && hasActions(detail, opened) && (
          <NamedScreen
            name="document/actions"
            args={{
              document,
              documentTypeId,
              opened: loader.document,
              info: loader.info,
            }}
            close={(isGone) => isGone && close(true)}
          />
        )}
      </ReadableDocument>
    </DetailPage>
  )
}

/** Returns whether people last scrolled down, and a listener for scroll events. */
function useScrollDirection() {
  const lastTop = useRef(0)
  const [isDown, setDown] = useState(false)
  const follow = ({ currentTarget: { scrollTop, scrollHeight, clientHeight } }: UIEvent) => {
    // Ignore positions outside the content. An iPhone scrolls past the end and bounces back by itself.
    const top = Math.max(0, Math.min(scrollTop, scrollHeight - clientHeight))
    if (top !== lastTop.current) setDown(top > lastTop.current)
    lastTop.current = top
  }
  return [isDown, follow] as const
}
