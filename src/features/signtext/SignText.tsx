import { RotateCw } from 'lucide-react'
import type { TextToOpen } from '../../shared/signtext/TextToOpen'
import { useController, useControllerState } from '../../state/hooks'
import { ActionBar } from '../../ui_kit/actions/ActionBar'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import { LoadedView } from '../../ui_kit/lists/LoadedView'
import { PullToRefresh } from '../../ui_kit/lists/PullToRefresh'
import { useFailedLoad } from '../../ui_kit/lists/useFailedLoad'
import { useLayout } from '../../ui_kit/look/useLayout'
import { NamedScreen } from '../../ui_kit/navigator/NamedScreen'
import { useBackStep } from '../../ui_kit/navigator/useBackStep'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { textActions } from './actions'
import { comingSoon } from './rules'
import { SignDetailController } from './SignDetailController'
import styles from './SignText.module.css'
import { TextSections } from './TextSections'
import { TextSummary } from './TextSummary'

/** A text with all that hangs on it, and at its foot what the person may do. Another text needs another one. */
export function SignText({ opened }: { opened: TextToOpen }) {
  const text = useController(
    () => new SignDetailController(opened),
    (text) => text.loadRequested(),
  )
  const isPhone = useLayout() === 'phone'
  const content = <TextContent text={text} />
  return (
    <div className={styles.text}>
      <div className={styles.content}>
        {isPhone ? (
          <PullToRefresh onRefresh={text.loadRequested}>{content}</PullToRefresh>
        ) : (
          <div className={styles.scroller}>{content}</div>
        )}
      </div>
      {(!opened.readOnly || opened.subType === comingSoon) && <TextFoot text={text} />}
    </div>
  )
}

function TextContent({ text }: { text: SignDetailController }) {
  const t = useTexts()
  const { status, value: detail } = useControllerState(text.detail)
  if (status === 'failed' && (!detail || text.refusal)) return <UnreadableText text={text} />
  if (detail?.stateSign === 6 && text.shownWith(detail).type === 5) {
    return <EmptyDataView message={t('no_permission_detail')} />
  }
  return (
    <div className={styles.sections}>
      <LoadedView loaded={text.detail}>{(detail) => <TextSummary text={text} detail={detail} />}</LoadedView>
      <TextSections text={text} />
    </div>
  )
}

function UnreadableText({ text }: { text: SignDetailController }) {
  const t = useTexts()
  useFailedLoad(text, false)
  const { code, message } = text.refusal ?? {}
  if (code === '1234') return <EmptyDataView message={t('no_permission_detail')} />
  return (
    <EmptyDataView
      message={message || t('connect-server')}
      action={{ label: t('retry'), icon: RotateCw, run: () => text.retry() }}
    />
  )
}

function TextFoot({ text }: { text: SignDetailController }) {
  const layout = useLayout()
  const { toSign } = useControllerState(text)
  const { value: situation } = useControllerState(text.situation)
  useBackStep(toSign !== null, () => text.signed())
  if (toSign) {
    return <NamedScreen name="SignPanel" args={toSign} close={(outcome) => text.signed(outcome)} />
  }
  return situation && <ActionBar actions={textActions(text, layout)} subject={situation} keepsMenu />
}
