import { useState } from 'react'
import { SignErrorDataMessage } from '../../../network/envelopes'
import { CommentAttachments } from '../../../shared/attachments/CommentAttachments'
import { cloudDevice } from '../../../shared/certificates/cloudDevice'
import { signOptions } from '../../../shared/signlists/signOptions'
import { TemplateLinks } from '../../../shared/templates/TemplateLinks'
import { useControllerState } from '../../../state/hooks'
import { CharLimitedField, commentLimit } from '../../../ui_kit/fields/CharLimitedField'
import { RadioOptionGroup } from '../../../ui_kit/fields/RadioOptionGroup'
import { bringIntoSight } from '../../../ui_kit/forms/bringIntoSight'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { SignError } from './SignError'
import type { SigningController } from './SigningController'
import styles from './SigningFields.module.css'
import { answersFor, chosenAmong, isRejection, wayFor } from './ToSign'
import { WayField } from './WayField'
import { SignType } from './waysToSign'

/** The fields for signing or rejecting. `SignDialog` and `SignPanel` both show them. */
export function SigningFields({ form, onChooseTemplate }: SigningFieldsProps) {
  const { error } = useControllerState(form)
  const { toSign, detail } = form
  const isReject = isRejection(toSign)
  return (
    <>
      {!isReject && !form.canRejectHere && <AnswerField form={form} />}
      <CommentField form={form} onChooseTemplate={onChooseTemplate} />
      {!isReject && <WayField form={form} />}
      {error ? <SignError error={error} /> : !isReject && <MissingDevice form={form} />}
      {detail && <CommentAttachments controller={form.files} extensions={extensions} />}
    </>
  )
}

/** Tells people that they have to register a device before they can sign with Viettel Cloud CA. */
function MissingDevice({ form }: { form: SigningController }) {
  const t = useTexts()
  const { signType } = useControllerState(form)
  const found = useControllerState(form.ways).value ?? []
  const { value: device } = useControllerState(cloudDevice())
  const isMissing = device?.state === 'noDeviceRegisted'
  if (!isMissing || wayFor(form.toSign, signType, found) !== SignType.viettelCloudCA) return null
  return (
    <SignError error={new SignErrorDataMessage({ errorCode: '35', message: t('not_device_registed') })} />
  )
}

interface SigningFieldsProps {
  form: SigningController
  /** Lets people choose a template, whose text then becomes the comment. */
  onChooseTemplate(): void
}

const extensions = ['doc', 'docx', 'xls', 'xlsx', 'ppt', 'pptx', 'pdf', 'txt', 'jpeg', 'png', 'jpg']

function AnswerField({ form }: { form: SigningController }) {
  const t = useTexts()
  const [configurations] = useState(signOptions)
  const { answer } = useControllerState(form)
  const { detail } = form
  if (!detail) return null
  return (
    <LoadedView loaded={configurations}>
      {(loaded) => {
        const answers = answersFor(loaded, detail)
        return (
          answers.length > 0 && (
            <section className={styles.answers}>
              <h3>{t('optional_sign')}:</h3>
              <RadioOptionGroup
                label={t('optional_sign')}
                options={answers.map((each) => ({ value: each, label: each.value ?? '' }))}
                value={chosenAmong(answers, answer)}
                onChange={(chosen) => form.answerChosen(chosen)}
              />
            </section>
          )
        )
      }}
    </LoadedView>
  )
}

function CommentField({ form, onChooseTemplate }: SigningFieldsProps) {
  const t = useTexts()
  const isPhone = useLayout() === 'phone'
  const { comment, isCommentMissing } = useControllerState(form)
  const isOfLeader = Boolean(form.detail?.briefId)
  return (
    <div>
      {isCommentMissing && (
        <p ref={bringIntoSight} className={styles.missing} role="alert">
          {t('validate_sign_comment_empty')}
        </p>
      )}
      <CharLimitedField
        label={t(isOfLeader ? 'leading_ideas' : 'comment_sign')}
        trailing={
          !isOfLeader && <TemplateLinks onChoose={onChooseTemplate} onSave={() => form.templateSaved()} />
        }
        hint={t(isRejection(form.toSign) ? 'input_reasons' : 'hint_comment_sign')}
        lines={5}
        maxLength={isPhone ? commentLimit : undefined}
        value={comment}
        hasError={isCommentMissing}
        onChange={(text) => form.commentChanged(text)}
      />
    </div>
  )
}
