import type { ReactNode } from 'react'
import { useController, useControllerState } from '../../state/hooks'
import { ConfirmButton } from '../../ui_kit/buttons/ConfirmButton'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { LoadedView } from '../../ui_kit/lists/LoadedView'
import { useUnsaved } from '../../ui_kit/navigator/useUnsaved'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './AllFacts.module.css'
import { ClassificationForm } from './ClassificationForm'
import { EditSignController } from './EditSignController'

/**
 * Changes the classification of a text, below its other facts. People can't save before the catalogue has loaded,
 * because a stored reason or book would be lost.
 */
export function ClassificationEditor({ textId, children, onSaved }: ClassificationEditorProps) {
  const t = useTexts()
  const editor = useController(
    () => new EditSignController(textId),
    (editor) => editor.catalogue.load(),
  )
  const { isChanged } = useControllerState(editor)
  const { value: catalogue } = useControllerState(editor.catalogue)
  useUnsaved(isChanged)
  const save = async () => {
    if (await editor.saveRequested()) onSaved()
  }
  return (
    <>
      <div className={styles.facts}>
        {children}
        <LoadedView loaded={editor.catalogue}>
          {(catalogue) => <ClassificationForm editor={editor} catalogue={catalogue} />}
        </LoadedView>
      </div>
      {catalogue && (
        <DialogFooter>
          <ConfirmButton disabled={!isChanged} onClick={save}>
            {t('save_now')}
          </ConfirmButton>
        </DialogFooter>
      )}
    </>
  )
}

interface ClassificationEditorProps {
  textId: number
  children: ReactNode
  onSaved(): void
}
