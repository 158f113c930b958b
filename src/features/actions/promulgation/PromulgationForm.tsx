import { Info } from 'lucide-react'
import { useState } from 'react'
import { PromulgationRepository } from '../../../services/documents/PromulgationRepository'
import { SignList } from '../../../services/sign/SignList'
import { FormFields } from '../../../shared/forms/FormFields'
import { useFormDraft } from '../../../shared/forms/useFormDraft'
import { countedInText, isHandled } from '../../../shared/signtext/foundInText'
import { useController, useControllerState } from '../../../state/hooks'
import { send } from '../../../ui_kit/busy/send'
import { askConfirmation } from '../../../ui_kit/dialogs/ConfirmDialog'
import { FormBody } from '../../../ui_kit/forms/FormBody'
import { FormButtons } from '../../../ui_kit/forms/FormButtons'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { PromulgationController } from './PromulgationController'
import styles from './PromulgationForm.module.css'
import { rowsOf } from './rows'
import { type PromulgationFacts, promulgationOf } from './values'

export function PromulgationForm({ facts, onDone }: PromulgationFormProps) {
  const t = useTexts()
  const promulgation = useController(() => new PromulgationController(facts))
  const { isNumbering } = useControllerState(promulgation)
  const { form } = promulgation
  const { values, faults, isChanged } = useControllerState(form)
  useFormDraft(`official document ${facts.text.textId}`, form, promulgation.restored)
  const [rows] = useState(() => rowsOf(facts))

  const promulgate = async () => {
    if (!form.checked()) return
    const isSure = await askConfirmation({
      title: t('promulgate'),
      message: t('promulgated_confirm_message'),
      cancelLabel: t('cancel'),
      confirmLabel: t('accept'),
    })
    if (!isSure) return
    const request = promulgationOf(values, facts)
    const { isDone } = await send(request, () => new PromulgationRepository().promulgateManual(request), {
      success: t('promulgate_success'),
      failure: t('promulgate_fail'),
      ...countedInText(facts.text, isHandled('signed', SignList.promulgation)),
    })
    if (isDone) onDone()
  }

  return (
    <>
      <FormBody>
        {facts.text.sealRequired === 1 && <SealNotice />}
        <FormFields rows={rows} values={values} faults={faults} onChange={promulgation.changed} />
      </FormBody>
      <FormButtons
        isChanged={isChanged}
        confirmLabel={t('promulgate')}
        canConfirm={!isNumbering}
        onConfirm={promulgate}
      />
    </>
  )
}

interface PromulgationFormProps {
  facts: PromulgationFacts
  onDone(): void
}

const SealNotice = () => (
  <aside className={styles.notice}>
    <Info size={20} aria-hidden />
    <div>
      <strong>Không hỗ trợ trên ứng dụng</strong>
      <p>
        Văn bản đang yêu cầu đóng dấu điện tử. Khi ban hành trên ứng dụng, hệ thống sẽ ban hành và không đóng
        dấu. Nếu đ/c cần đóng dấu, vui lòng thực hiện trên Web!
      </p>
    </div>
  </aside>
)
