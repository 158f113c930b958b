import { type UIEvent, useRef, useState } from 'react'
import { DocumentTab } from '../../../services/documents/DocumentTab'
import { PromulgationNotice } from '../../../shared/documents/PromulgationNotice'
import { useController, useControllerState } from '../../../state/hooks'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { NamedScreen } from '../../../ui_kit/navigator/NamedScreen'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { PageTitleBar } from '../../../ui_kit/navigator/PageTitleBar'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { DocumentDetailLoader } from './DocumentDetailLoader'
import styles from './DocumentDetailScreen.module.css'
import { DocumentSections } from './DocumentSections'
import { DocumentSummaryCard } from './DocumentSummaryCard'
import { showMoreInfo } from './MoreInfoPanel'
import { MoreInformationButton } from './MoreInformationButton'
import { hasActions } from './rules'

/**
 * A received document: on the phone a page; on the tablet it stands in a dialog or beside the list, which name it
 * themselves. Everything shows as soon as it has come.
 */
export function DocumentDetailScreen({ args: opened, close }: ScreenProps<'detail_document'>) {
  const t = useTexts()
  const layout = useLayout()
  // It stays a page when the window grows.
  const [isPage] = useState(layout === 'phone')
  const loader = useController(() => {
    const loader = new DocumentDetailLoader(opened)
    // Not first when the page stands: a slow phone draws it while the answer is on its way.
    loader.loadRequested()
    return loader
  })
  const { value: detail } = useControllerState(loader.info)
  const [isScrolledDown, followScroll] = useScrollDirection()
  const { document, documentTypeId } = opened
  const Frame = isPage ? 'main' : 'div'

  return (
    <Frame className={styles.page}>
      {isPage && <PageTitleBar title={t('detail_document')} />}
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
      {detail && hasActions(detail, opened) && navigation.has('document/actions') && (
        <NamedScreen
          name="document/actions"
          args={{
            document,
            documentTypeId,
            info: loader.info,
          }}
          close={(isGone) => isGone && close(true)}
        />
      )}
    </Frame>
  )
}

/** Whether the person reads on, away from the start. */
function useScrollDirection() {
  const lastTop = useRef(0)
  const [isDown, setDown] = useState(false)
  const follow = ({ currentTarget: { scrollTop, scrollHeight, clientHeight } }: UIEvent) => {
    // On an iPhone the content swings past its ends, and comes back by itself.
    const top = Math.max(0, Math.min(scrollTop, scrollHeight - clientHeight))
    if (top !== lastTop.current) setDown(top > lastTop.current)
    lastTop.current = top
  }
  return [isDown, follow] as const
}
