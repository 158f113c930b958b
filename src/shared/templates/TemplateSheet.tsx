import type { DocumentTemplate, TemplateType } from '../../services/documents/DocumentTemplate'
import { DialogTitleBar } from '../../ui_kit/dialogs/DialogTitleBar'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { BottomSheetPanel } from '../../ui_kit/sheets/BottomSheetPanel'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { TemplatePicker } from './TemplatePicker'

/** Lets the person put a text of their own into a comment: `(await chooseTemplate(0))?.name`. */
export const chooseTemplate = (type: TemplateType) =>
  navigation.show<DocumentTemplate>((close) => <TemplateSheet type={type} onClose={close} />)

function TemplateSheet({ type, onClose }: TemplateSheetProps) {
  const t = useTexts()
  return (
    <BottomSheetPanel height="90%">
      <DialogTitleBar title={t('select_template')} onClose={() => onClose()} />
      <TemplatePicker type={type} onSelect={onClose} />
    </BottomSheetPanel>
  )
}

interface TemplateSheetProps {
  type: TemplateType
  onClose(chosen?: DocumentTemplate): void
}
