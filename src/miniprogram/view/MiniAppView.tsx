import { useContext, useEffect } from 'react'
import { useController, useControllerState } from '../../state/hooks'
import { LogoLoadingIndicator } from '../../ui_kit/busy/LogoLoadingIndicator'
import { useModalTitleId } from '../../ui_kit/dialogs/Modal'
import { FailedPart } from '../../ui_kit/lists/FailedPart'
import { PageTitleBar } from '../../ui_kit/navigator/PageTitleBar'
import { Place } from '../../ui_kit/navigator/Place'
import { FailedScreen } from '../../ui_kit/navigator/ScreenGuard'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { MiniAppController } from './MiniAppController'
import { MiniAppPage } from './MiniAppPage'
import styles from './MiniAppView.module.css'

export function MiniAppView({ packageBytes, initParams, close }: MiniAppViewProps) {
  const t = useTexts()
  const { layer, level, isShown } = useContext(Place)
  const isInDialog = useModalTitleId() !== undefined
  const program = useController(
    () => new MiniAppController(packageBytes, initParams),
    (program) => program.startRequested(),
  )
  useEffect(() => {
    program.stage.screen = { layer: layer?.id, isShown, close }
  }, [program, layer, isShown, close])
  const { firstPage, failure } = useControllerState(program)
  if (failure) {
    const restart = () => void program.startRequested()
    return (
      <main className={styles.failed}>
        {!isInDialog && <PageTitleBar title={t('parley_text')} hasBack={level === 0} />}
        {failure === 'parley_stopped' ? (
          <FailedPart message={t(failure)} onRetry={restart} />
        ) : (
          // If the application was updated meanwhile, this old page refuses the new package. `FailedScreen` then tells
          // people to reload.
          <FailedScreen onReload={restart} />
        )}
      </main>
    )
  }
  const placeholder = (
    <div className={styles.waiting}>
      <LogoLoadingIndicator />
    </div>
  )
  return firstPage ? <MiniAppPage page={firstPage} placeholder={placeholder} /> : placeholder
}

interface MiniAppViewProps {
  packageBytes: Uint8Array | null
  /** The script receives this object as `initParams`. */
  initParams: object
  close(): void
}
