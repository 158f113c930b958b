import { PenLine, Signature } from 'lucide-react'
import type { DigitalSignModel } from '../../services/sign/DigitalSignModel'
import { signListRequest } from '../../services/sign/signListRequest'
import { backgroundSigning } from '../../shared/signlists/BackgroundSigning'
import type { SignTab } from '../../shared/signlists/SignTab'
import { useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { LogoLoadingIndicator } from '../../ui_kit/busy/LogoLoadingIndicator'
import { FloatingButton } from '../../ui_kit/buttons/FloatingButton'
import { PagedListView } from '../../ui_kit/lists/PagedListView'
import { useLayout } from '../../ui_kit/look/useLayout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import rowStyles from '../../ui_kit/rows/ListRow.module.css'
import { translate, useTexts } from '../../ui_kit/texts/LanguageController'
import { askToSign } from './askToSign'
import { canSelect, canSignAll } from './rules'
import { textsSigned } from './SignListController'
import { TextCard } from './TextCard'
import styles from './TextRows.module.css'
import { textToOpen } from './textToOpen'

/** The texts of a tab. A tap opens a text: on the phone over the list, on the tablet beside it. */
export function TextRows({ tab, onSelect }: { tab: SignTab; onSelect(): void }) {
  const t = useTexts()
  const layout = useLayout()
  const part = useControllerState(tab)
  const { filter } = useControllerState(tab.search)
  const { rows } = useControllerState(tab.texts)
  return (
    <div className={styles.rows}>
      <PagedListView
        list={tab.texts}
        search={tab.search}
        failure={t(layout === 'tablet' ? 'error_data' : 'connect-server')}
      >
        {(text) => <Row tab={tab} text={text} />}
      </PagedListView>
      {rows.length > 0 && canSelect(part) && (
        <FloatingButton label={t('select_to_sign')} onClick={onSelect}>
          <PenLine size={24} aria-hidden />
        </FloatingButton>
      )}
      {rows.length > 0 && canSignAll({ ...part, filter }, SessionStore.current) && (
        <SignAllButton tab={tab} />
      )}
    </div>
  )
}

function Row({ tab, text }: { tab: SignTab; text: DigitalSignModel }) {
  const isTablet = useLayout() === 'tablet'
  const part = useControllerState(tab)
  const { selected } = useControllerState(tab.texts)
  const open = () => {
    if (isTablet) tab.texts.select(text)
    else void navigation.open('/DetailSignScreen', textToOpen(text, part))
  }
  const isChosen = isTablet && text === selected
  return (
    <div className={rowStyles.row} data-chosen={isChosen || undefined}>
      <TextCard text={text} place={part} isChosen={isChosen} onOpen={open} />
    </div>
  )
}

/** Signs the whole list. The bank does this in the background, with one list at a time. */
function SignAllButton({ tab }: { tab: SignTab }) {
  const t = useTexts()
  const isRunning = useControllerState(backgroundSigning()).status === 0
  return (
    <FloatingButton
      label={t(isRunning ? 'sign_all_running' : 'sign_by_all')}
      isResting={isRunning}
      onClick={() => signAll(tab)}
    >
      {isRunning ? <LogoLoadingIndicator size={28} /> : <Signature size={24} aria-hidden />}
    </FloatingButton>
  )
}

async function signAll(tab: SignTab) {
  // Remember what is shown now. The list may change before the person has answered.
  const { body: search } = signListRequest(tab.query)
  const { total: count } = tab.texts.state
  const hasGrown = tab.growth()
  const isWanted = await askToSign({
    title: translate('sign_all_popup'),
    question: translate('confirm_sign_all'),
    limit: SessionStore.current.approvalBatchSize,
  })
  if (isWanted && (await navigation.showNamed('SignDialog', { search, count, hasGrown }))) textsSigned()
}
