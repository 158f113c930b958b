import { useState } from 'react'
import { formatDate } from '../../../models/dates'
import type { DraftLine } from '../../../services/reports/reportDraft'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../../ui_kit/fields/LabeledField'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from '../DocumentFacts.module.css'

/** What the report says of a document; with `onSave` it can be changed. */
export const showOpinion = (line: DraftLine, reportDate: Date, editing: OpinionEditing = {}) =>
  navigation.show(
    (close) => <DocumentOpinionPopup {...editing} line={line} reportDate={reportDate} onClose={close} />,
    { leaveBy: 'back' },
  )

function DocumentOpinionPopup({ line, reportDate, onSave, onClose, ...opened }: DocumentOpinionPopupProps) {
  const t = useTexts()
  const opinion = line.comment ?? ''
  const [isEditing, setEditing] = useState(opened.isEditing ?? false)
  const [text, setText] = useState(opinion)
  const confirm = () => {
    if (!isEditing) return setEditing(true)
    onSave?.(text)
    onClose()
  }
  const title = isEditing ? 'transfer_opinion_edit' : onSave ? 'detail_document' : 'dispatch_details'
  return (
    <FormDialog
      title={t(title)}
      isChanged={text !== opinion}
      cancelLabel={t(onSave ? 'cancel_template' : 'button_close')}
      confirmLabel={onSave ? t(isEditing ? 'opinion_edit' : 'update_opinion') : null}
      onConfirm={confirm}
    >
      <dl className={styles.facts}>
        <dt>{t('document_name')}</dt>
        <dd>
          <strong>
            {line.documentId} {line.code}
          </strong>{' '}
          {line.title}
        </dd>
        <dt>{t('receive_date')}</dt>
        <dd>{formatDate('dd/MM/yyyy', reportDate)}</dd>
        {!isEditing && (
          <>
            <dt>{t('opinion_received_document')}</dt>
            <dd>{opinion}</dd>
          </>
        )}
      </dl>
      {isEditing && (
        <LabeledField label={t('opinion_received_document')}>
          <AppTextField
            hint={t('choose_opinion_received_document')}
            lines={6}
            value={text}
            onChange={setText}
          />
        </LabeledField>
      )}
    </FormDialog>
  )
}

interface OpinionEditing {
  /** Whether it begins with that. */
  isEditing?: boolean
  onSave?(text: string): void
}

interface DocumentOpinionPopupProps extends OpinionEditing {
  line: DraftLine
  reportDate: Date
  onClose(): void
}
