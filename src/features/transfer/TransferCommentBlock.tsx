import { TemplateLinks } from '../../shared/templates/TemplateLinks'
import { chooseTemplate } from '../../shared/templates/TemplateSheet'
import { useControllerState } from '../../state/hooks'
import { AppTextField } from '../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../ui_kit/fields/LabeledField'
import { useLayout } from '../../ui_kit/look/useLayout'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './TransferCommentBlock.module.css'
import type { TransferController } from './TransferController'

const limit = 2000

export function TransferCommentBlock({ transfer }: { transfer: TransferController }) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const { content } = useControllerState(transfer)
  const takeTemplate = async () => {
    const template = await chooseTemplate(1, content)
    if (template) transfer.contentChanged(template.name)
  }
  return (
    <div>
      <LabeledField
        label={t('opinion_received_document')}
        trailing={<TemplateLinks onChoose={takeTemplate} onSave={() => transfer.templateSaved()} />}
      >
        <AppTextField
          hint={t('hint_text_comment_transfer')}
          lines={isTablet ? 6 : 13}
          maxLength={limit}
          value={content}
          onChange={(text) => transfer.contentChanged(text)}
        />
      </LabeledField>
      <p className={styles.count}>
        {content.length}/{limit}
      </p>
    </div>
  )
}
