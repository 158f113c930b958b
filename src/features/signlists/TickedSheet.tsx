import type { DigitalSignModel } from '../../services/sign/DigitalSignModel'
import { useController, useControllerState } from '../../state/hooks'
import { Ticked } from '../../state/Ticked'
import { PrimaryButton } from '../../ui_kit/buttons/PrimaryButton'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { useUnsaved } from '../../ui_kit/navigator/useUnsaved'
import { SheetOrDialog } from '../../ui_kit/sheets/SheetOrDialog'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { SignListController } from './SignListController'
import styles from './TextRows.module.css'
import { TickableRow } from './TickableRow'

/**
 * Lists all ticked texts, even if a search has hidden them. People can untick them here. The changes count only after
 * they press "save".
 */
export function TickedSheet({ selection, onClose }: { selection: SignListController; onClose(): void }) {
  const t = useTexts()
  const { rows } = useControllerState(selection.ticked)
  const kept = useController(() => new Ticked<DigitalSignModel>(({ textId }) => textId, rows))
  const { ids } = useControllerState(kept)
  useUnsaved(ids.size < rows.length)
  const save = () => {
    selection.ticked.all(rows.filter(({ textId }) => !ids.has(textId)))
    onClose()
  }
  return (
    <SheetOrDialog title={`${t('list_digital_sign_selected')} (${ids.size})`} height="80%">
      <div className={styles.scroller}>
        {rows.map((text) => (
          <TickableRow key={text.textId} list={selection.list} ticked={kept} text={text} />
        ))}
      </div>
      <DialogFooter>
        <PrimaryButton onClick={save}>{t('save')}</PrimaryButton>
      </DialogFooter>
    </SheetOrDialog>
  )
}
