import type { ComponentProps } from 'react'
import type { DocumentTemplate, TemplateType } from '../../services/documents/DocumentTemplate'
import { DialogTitleBar } from '../../ui_kit/dialogs/DialogTitleBar'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { BottomSheetPanel } from '../../ui_kit/sheets/BottomSheetPanel'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { TemplatePicker } from './TemplatePicker'

/** Lets people choose a template for a comment: `(await chooseTemplate(0, comment))?.name`. */
export const chooseTemplate = (type: TemplateType, comment: string) =>
  navigation.show<DocumentTemplate>((close) => (
    <TemplateSheet type={type} comment={comment} onSelect={close} />
  ))

function TemplateSheet(picker: ComponentProps<typeof TemplatePicker>) {
  const t = useTexts()
  return (
    <BottomSheetPanel height="90%">
      <DialogTitleBar title={t('select_template')} />
      <TemplatePicker {...picker} />
    </BottomSheetPanel>
  )
}
