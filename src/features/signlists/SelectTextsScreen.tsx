import { titleForTicked } from '../../shared/signlists/titleForTicked'
import { useController, useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { ButtonPair } from '../../ui_kit/buttons/ButtonPair'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { PagedListView } from '../../ui_kit/lists/PagedListView'
import { isTabletLayout } from '../../ui_kit/look/layout'
import { useLayout } from '../../ui_kit/look/useLayout'
import { askToLose } from '../../ui_kit/navigator/askToLose'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import type { ScreenProps } from '../../ui_kit/navigator/routes'
import { useBackStep } from '../../ui_kit/navigator/useBackStep'
import { useUnsaved } from '../../ui_kit/navigator/useUnsaved'
import { translate, useTexts } from '../../ui_kit/texts/LanguageController'
import { askToSign } from './askToSign'
import { SignListController } from './SignListController'
import { TextListPage } from './TextListPage'
import { TextSelectionBar } from './TextSelectionBar'
import { TickableRow } from './TickableRow'
import { TickedTexts } from './TickedTexts'
import { WayToTop } from './WayToTop'

/** Lets people tick texts and sign them together. This is a page on phones. On tablets it replaces the list. */
export function SelectTextsScreen({ args, title, close }: SelectTextsProps) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const selection = useController(
    () => new SignListController(args),
    (selection) => selection.started(),
  )
  const { list, ticked } = selection
  const { toSign } = useControllerState(selection)
  const hasTicks = useControllerState(ticked).rows.length > 0
  useUnsaved(hasTicks)
  const leave = () => (hasTicks ? askToLose({ leave: close }) : close())
  useBackStep(title !== undefined, leave)

  const sign = async () => {
    if (!(await confirm(selection))) return
    const toSign = await selection.signingRequested()
    // On tablets the form for signing appears below the ticked texts.
    if (!toSign || isTabletLayout()) return
    if (await selection.signed(await navigation.showNamed('SignAllSheet', toSign), toSign)) close()
  }
  return (
    <TextListPage
      title={title ?? t('list_document')}
      list={list}
      isForTicking
      detail={<TickedTexts selection={selection} onSign={sign} onSigned={close} onLeave={leave} />}
    >
      <TextSelectionBar selection={selection} />
      <WayToTop>
        <PagedListView
          list={list.texts}
          search={list.search}
          failure={t(isTablet ? 'error_data' : 'connect-server')}
        >
          {(text) => <TickableRow list={list} ticked={ticked} text={text} isLocked={toSign !== null} />}
        </PagedListView>
      </WayToTop>
      {!isTablet && (
        <DialogFooter>
          <ButtonPair
            cancelLabel={t('escape')}
            confirmLabel={t('sign_all')}
            canConfirm={hasTicks}
            onCancel={leave}
            onConfirm={sign}
          />
        </DialogFooter>
      )}
    </TextListPage>
  )
}

interface SelectTextsProps extends ScreenProps<'/select-multiple-sign'> {
  /** Only given on tablets, where this screen replaces the list. */
  title?: string
}

function confirm({ state, list, ticked }: SignListController) {
  const { multiSignBatchSize: limit } = SessionStore.current
  const left = isTabletLayout() ? 0 : ticked.state.rows.length - limit
  return askToSign({
    title: titleForTicked(list.state.tabId),
    question: (
      <>
        {translate('confirm_sign_all_1')}{' '}
        <strong>
          {ticked.state.rows.length}/{state.total}
        </strong>{' '}
        {translate('confirm_sign_all_2')}
        {left > 0 && ` ${translate('sign_all_rest').replace('%s', `${limit}`).replace('%s', `${left}`)}`}
      </>
    ),
    limit,
  })
}
