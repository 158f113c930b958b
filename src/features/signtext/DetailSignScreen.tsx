import { useContext } from 'react'
import { SignList, SignPart } from '../../services/sign/SignList'
import { useControllerState, useEarlyController } from '../../state/hooks'
import { ActionBar } from '../../ui_kit/actions/ActionBar'
import { DetailPage } from '../../ui_kit/dialogs/DetailPage'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import { FailedPage } from '../../ui_kit/lists/FailedPage'
import { LoadedView } from '../../ui_kit/lists/LoadedView'
import { PullToRefresh } from '../../ui_kit/lists/PullToRefresh'
import { useFailedLoad } from '../../ui_kit/lists/useFailedLoad'
import { useLayout } from '../../ui_kit/look/useLayout'
import { NamedScreen } from '../../ui_kit/navigator/NamedScreen'
import { Place } from '../../ui_kit/navigator/Place'
import type { ScreenProps } from '../../ui_kit/navigator/routes'
import { useBackStep } from '../../ui_kit/navigator/useBackStep'
import { usePageShown } from '../../ui_kit/navigator/usePageShown'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { textActions } from './actions'
import styles from './DetailSignScreen.module.css'
import { SignDetailController } from './SignDetailController'
import { TextSections } from './TextSections'
import { TextSummary } from './TextSummary'

/** Shows a text with its files and steps, and at its foot the person's actions. Each text needs a `key` of its own. */
export function DetailSignScreen({ args: opened }: ScreenProps<'/DetailSignScreen'>) {
  const t = useTexts()
  const text = useEarlyController(opened, () => {
    const text = new SignDetailController(opened)
    void text.loadRequested()
    return text
  })
  const { isBesideList } = useContext(Place)
  usePageShown((isVisit) => (isVisit || isBesideList) && text.loadRequested())
  const isPhone = useLayout() === 'phone'
  return (
    <DetailPage title={t('detail_document')}>
      <div className={styles.content}>
        <PullToRefresh onRefresh={isPhone ? text.loadRequested : undefined}>
          <TextContent text={text} />
        </PullToRefresh>
      </div>
      {(!opened.readOnly || opened.subType === SignPart.comingSoon) && <TextFoot text={text} />}
    </DetailPage>
  )
}

function TextContent({ text }: { text: SignDetailController }) {
  const t = useTexts()
  const { status, value: detail } = useControllerState(text.detail)
  const retry = useFailedLoad(text, false)
  if (status === 'failed' && (!detail || text.refusal)) return <UnreadableText text={text} onRetry={retry} />
  if (detail?.stateSign === 6 && text.shownWith(detail).type === SignList.flash) {
    return <EmptyDataView message={t('no_permission_detail')} />
  }
  return (
    <div className={styles.sections}>
      <LoadedView loaded={text.detail}>{(detail) => <TextSummary text={text} detail={detail} />}</LoadedView>
      <TextSections text={text} />
    </div>
  )
}

function UnreadableText({ text, onRetry }: { text: SignDetailController; onRetry(): void }) {
  const t = useTexts()
  const { code, message } = text.refusal ?? {}
  if (code === '1234') return <EmptyDataView message={t('no_permission_detail')} />
  return <FailedPage message={message || t('connect-server')} onRetry={onRetry} />
}

function TextFoot({ text }: { text: SignDetailController }) {
  const layout = useLayout()
  const { toSign } = useControllerState(text)
  const { value: situation } = useControllerState(text.situation)
  useBackStep(toSign !== null, () => text.signed())
  if (toSign) {
    return <NamedScreen name="SignPanel" args={toSign} close={(outcome) => text.signed(outcome)} />
  }
  if (!situation) return null
  return (
    <ActionBar
      actions={textActions(text, layout)}
      subject={situation}
      keepsMenu
      onMenu={() => text.missingRequested()}
    />
  )
}
