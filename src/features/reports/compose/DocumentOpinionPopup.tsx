import { useState } from 'react'
import { formatDate } from '../../../models/dates'
import type { DraftLine } from '../../../services/reports/reportDraft'
import { useDraft } from '../../../state/drafts'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../../ui_kit/fields/LabeledField'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { FactList } from '../../../ui_kit/rows/FactList'
import { useTexts } from '../../../ui_kit/texts/LanguageController'

/** Shows what the report says about a document. With `onSave`, people can change it. */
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
  useDraft(`report line ${line.documentId}`, text !== opinion && text, (text) => {
    if (!onSave) return
    setEditing(true)
    setText(text)
  })
  const confirm = () => {
    if (!isEditing) return setEditing(true)
    onSave?.(text)
    onClose()
  }
  const title = isEditing ? 'transfer_opinion_edit' : onSave ? 'detail_document' : 'dispatch_details'
  const name = (
    <>
      <strong>
        {line.documentId} {line.code}
      </strong>{' '}
      {line.title}
    </>
  )
  return (
    <FormDialog
      title={t(title)}
      isChanged={text !== opinion}
      cancelLabel={t(onSave ? 'cancel_template' : 'button_close')}
      confirmLabel={onSave ? t(isEditing ? 'opinion_edit' : 'update_opinion') : null}
      onConfirm={confirm}
    >
      <FactList
        facts={[
          { label: 'document_name', value: name },
          { label: 'receive_date', value: formatDate('dd/MM/yyyy', reportDate) },
          { label: 'opinion_received_document', value: opinion, when: !isEditing },
        ]}
      />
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
  /** Whether people can edit the text at once. */
  isEditing?: boolean
  onSave?(text: string): void
}

interface DocumentOpinionPopupProps extends OpinionEditing {
  line: DraftLine
  reportDate: Date
  onClose(): void
}
