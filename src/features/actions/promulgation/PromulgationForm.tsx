import { Info } from 'lucide-react'
import { useRef } from 'react'
import { PromulgationRepository } from '../../../services/documents/PromulgationRepository'
import { useController, useControllerState } from '../../../state/hooks'
import { send } from '../../../ui_kit/busy/send'
import { ButtonPair } from '../../../ui_kit/buttons/ButtonPair'
import { askConfirmation } from '../../../ui_kit/dialogs/ConfirmDialog'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useUnsaved } from '../../../ui_kit/navigator/useUnsaved'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { PromulgationController } from './PromulgationController'
import { PromulgationField } from './PromulgationField'
import styles from './PromulgationForm.module.css'
import { rows } from './rows'
import type { PromulgationFacts } from './values'

export function PromulgationForm({ facts, onDone }: PromulgationFormProps) {
  const t = useTexts()
  const form = useController(() => new PromulgationController(facts))
  const { isChanged, isNumbering } = useControllerState(form)
  useUnsaved(isChanged)

  const fields = useRef<HTMLDivElement>(null)
  const showFault = () => fields.current?.querySelector('[data-error]')?.scrollIntoView({ block: 'center' })

  const promulgate = async () => {
    const promulgation = form.checked()
    if (!promulgation) return void requestAnimationFrame(showFault)
    const isSure = await askConfirmation({
      title: t('promulgate'),
      message: t('promulgated_confirm_message'),
      cancelLabel: t('cancel'),
      confirmLabel: t('accept'),
    })
    if (!isSure) return
    const isSent = await send(() => new PromulgationRepository().promulgateManual(promulgation), {
      success: t('promulgate_success'),
      failure: t('promulgate_fail'),
    })
    if (isSent) onDone()
  }

  return (
    <>
      <div className={styles.form}>
        {facts.text.sealRequired === 1 && <SealNotice />}
        <div ref={fields} className={styles.fields}>
          {rows.map((row) => (
            <PromulgationField key={row.label} row={row} form={form} />
          ))}
        </div>
      </div>
      <DialogFooter>
        <ButtonPair
          cancelLabel={t('cancel')}
          confirmLabel={t('promulgate')}
          canConfirm={!isNumbering}
          onCancel={() => navigation.leave()}
          onConfirm={promulgate}
        />
      </DialogFooter>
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
