import { useState } from 'react'
import type { DocumentTemplate } from '../../services/documents/DocumentTemplate'
import { useDraft } from '../../state/drafts'
import { ButtonPair } from '../../ui_kit/buttons/ButtonPair'
import { DialogTitleBar } from '../../ui_kit/dialogs/DialogTitleBar'
import { AppTextField } from '../../ui_kit/fields/AppTextField'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useUnsaved } from '../../ui_kit/navigator/useUnsaved'
import { BottomSheetPanel } from '../../ui_kit/sheets/BottomSheetPanel'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { TemplateController } from './TemplateController'
import styles from './TemplateEditPage.module.css'

export const editTemplate = (template: DocumentTemplate, controller: TemplateController) =>
  navigation.show((close) => (
    <TemplateEditPage
      template={template}
      onSave={async (name) => {
        if (await controller.templateChanged(template, name)) close()
      }}
    />
  ))

/** Stays open until the service has the new text. */
function TemplateEditPage({ template, onSave }: TemplateEditPageProps) {
  const t = useTexts()
  const [name, setName] = useState(template.name)
  const isChanged = name !== template.name
  useDraft(`template ${template.tempId}`, isChanged && name, setName)
  useUnsaved(isChanged)
  return (
    <BottomSheetPanel height="90%">
      <DialogTitleBar title={t('edit_template')} />
      <div className={styles.content}>
        <AppTextField
          hint={t('template_content')}
          lines={8}
          maxLength={2000}
          value={name}
          onChange={setName}
        />
        <ButtonPair
          cancelLabel={t('cancel_template')}
          confirmLabel={t('update_version')}
          canConfirm={isChanged && name.trim() !== ''}
          onCancel={() => navigation.leave()}
          onConfirm={() => onSave(name)}
        />
      </div>
    </BottomSheetPanel>
  )
}

interface TemplateEditPageProps {
  template: DocumentTemplate
  onSave(name: string): void
}
