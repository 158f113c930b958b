import { useState } from 'react'
import { sameWords } from '../../../models/sameWords'
import { CommentFile } from '../../../services/files/CommentFile'
import { TextActionRepository } from '../../../services/sign/TextActionRepository'
import type { WebSignStep } from '../../../services/sign/WebSignStep'
import { CommentAttachmentController } from '../../../shared/attachments/CommentAttachmentController'
import { CommentAttachments } from '../../../shared/attachments/CommentAttachments'
import { sameFiles } from '../../../shared/attachments/sameFiles'
import { FormFields } from '../../../shared/forms/FormFields'
import type { FormRow } from '../../../shared/forms/FormRow'
import { foundInText } from '../../../shared/signtext/foundInText'
import { useDraft } from '../../../state/drafts'
import { useController, useControllerState } from '../../../state/hooks'
import { send } from '../../../ui_kit/busy/send'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'

/** Lets people correct the comment and the files of their approval. */
export function ApprovalCommentDialog({ args, close }: ScreenProps<'ApprovalCommentDialog'>) {
  const { text, step } = args
  const t = useTexts()
  const [comment, setComment] = useState(step.textComment ?? '')
  const [givenFiles] = useState(() => filesOf(step))
  const attachments = useController(() => new CommentAttachmentController(givenFiles))
  const { files } = useControllerState(attachments)
  useDraft(`comment ${step.textProcessId}`, comment !== (step.textComment ?? '') && comment, setComment)
  useDraft(`files of comment ${step.textProcessId}`, files !== givenFiles && files, attachments.filesGiven)

  const correct = async () => {
    const correction = {
      comment: comment.trim(),
      processId: step.textProcessId,
      filesCommentSignDTOS: files,
    }
    const { isDone } = await send(correction, () => new TextActionRepository().updateComment(correction), {
      success: t('update_opinion_success'),
      failure: t('update_error_comment'),
      ...foundInText(text, async (text) => {
        const stored = (await text.approvals()).find(
          ({ textProcessId }) => textProcessId === step.textProcessId,
        )
        return (
          stored !== undefined &&
          sameWords(stored.textComment ?? '', correction.comment) &&
          sameFiles(stored.files, files)
        )
      }),
    })
    if (isDone) close(true)
  }

  return (
    <FormDialog
      title={t('update_opinion_approve')}
      isChanged={comment !== (step.textComment ?? '') || files !== givenFiles}
      onConfirm={correct}
    >
      <FormFields rows={rows} values={{ comment }} onChange={({ comment = '' }) => setComment(comment)} />
      <CommentAttachments controller={attachments} />
    </FormDialog>
  )
}

const rows: readonly FormRow<{ comment: string }>[] = [
  {
    label: 'opinion_approve',
    kind: 'text',
    key: 'comment',
    hint: 'hint_comment_sign',
    lines: 5,
    maxLength: 2000,
  },
]

/** Converts the files of a step for sending, because the service expects different keys than it returns. */
const filesOf = ({ files, textId }: WebSignStep) =>
  files.map(({ name, path, storage, filesCommentSignId }) =>
    CommentFile.fromJson({
      ...{ path, storage, filesCommentSignId, textId },
      fileName: name ?? '',
      uploadedPath: path,
      fileType: 0,
    }),
  )
