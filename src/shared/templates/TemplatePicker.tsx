import { SquarePen, Trash2 } from 'lucide-react'
import { sameWords } from '../../models/sameWords'
import type { DocumentTemplate, TemplateType } from '../../services/documents/DocumentTemplate'
import { useController } from '../../state/hooks'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import { askConfirmation } from '../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../ui_kit/dialogs/PictureMessage'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import { PagedListView } from '../../ui_kit/lists/PagedListView'
import { translate, useTexts } from '../../ui_kit/texts/LanguageController'
import { TemplateController } from './TemplateController'
import { editTemplate } from './TemplateEditPage'
import styles from './TemplatePicker.module.css'

/**
 * Lets people choose, edit and delete their templates of one type. The chosen one replaces the comment. If the comment
 * isn't saved as a template, people are asked first. The list fills the height of its parent element.
 */
export function TemplatePicker({ type, comment, onSelect }: TemplatePickerProps) {
  const t = useTexts()
  const controller = useController(
    () => new TemplateController(type),
    ({ templates }) => templates.load(),
  )
  const select = async (template: DocumentTemplate) => {
    const isKept = controller.templates.state.rows.some(({ name }) => sameWords(name, comment))
    if (comment.trim() === '' || isKept || (await askToReplace())) onSelect(template)
  }
  return (
    <div className={styles.list}>
      <PagedListView list={controller.templates} empty={<EmptyDataView message={t('no_template')} />}>
        {(template, index) => (
          <div className={styles.row}>
            <button type="button" onClick={() => select(template)}>
              <span className={styles.number}>{index + 1}</span>
              <span className={styles.name}>{template.name}</span>
            </button>
            <IconButton
              icon={SquarePen}
              label={t('edit_template')}
              onClick={() => editTemplate(template, controller)}
            />
            <IconButton
              icon={Trash2}
              label={t('delete_template')}
              onClick={() => deleteTemplate(template, controller)}
            />
          </div>
        )}
      </PagedListView>
    </div>
  )
}

interface TemplatePickerProps {
  type: TemplateType
  comment: string
  onSelect(template: DocumentTemplate): void
}

const askToReplace = () =>
  askConfirmation({
    title: translate('select_template'),
    message: translate('replace_comment'),
    cancelLabel: translate('cancel_template'),
    confirmLabel: translate('accept'),
  })

async function deleteTemplate(template: DocumentTemplate, controller: TemplateController) {
  const isSure = await askConfirmation({
    title: translate('delete_template'),
    message: (
      <PictureMessage icon={Trash2}>
        {translate('delete_template_confirm')}
        <b className={styles.name}>{template.name}</b>
      </PictureMessage>
    ),
    cancelLabel: translate('cancel_template'),
    confirmLabel: translate('accept'),
  })
  if (isSure) await controller.templateDeleted(template)
}
