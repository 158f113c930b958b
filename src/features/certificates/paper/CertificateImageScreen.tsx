import { IdCard } from 'lucide-react'
import { useController, useControllerState, useNotices } from '../../../state/hooks'
import { StepIndicator } from '../../../ui_kit/busy/StepIndicator'
import { PrimaryButton } from '../../../ui_kit/buttons/PrimaryButton'
import { CaptureErrorDialog } from '../../../ui_kit/dialogs/CaptureErrorDialog'
import { DetailPage } from '../../../ui_kit/dialogs/DetailPage'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { FormBody } from '../../../ui_kit/forms/FormBody'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useBackStep } from '../../../ui_kit/navigator/useBackStep'
import { useUnsaved } from '../../../ui_kit/navigator/useUnsaved'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './CertificateImageScreen.module.css'
import { EnrolmentCaptureController } from './EnrolmentCaptureController'
import { RegistrationForm } from './RegistrationForm'
import { type PaperSide, takePaper } from './takePaper'

/** Registers a certificate. People photograph an identity paper, and then check what the bank has read from it. */
export function CertificateImageScreen({ args, close }: ScreenProps<'/CertificateImageScreen'>) {
  const t = useTexts()
  const enrolment = useController(() => new EnrolmentCaptureController(args.eCertType === 'intrustCA'))
  const { pictures, step } = useControllerState(enrolment)
  const isForm = step === 'form'
  useUnsaved(Object.keys(pictures).length > 0)
  useBackStep(isForm, enrolment.backToPictures)

  const take = async (side: PaperSide) => {
    const picture = await takePaper(side)
    if (picture) enrolment.pictureTaken(side, picture)
  }
  useNotices(enrolment, async () => {
    const isAgain = await navigation.show<true>((closeDialog) => (
      <CaptureErrorDialog picture={pictures.front?.address ?? ''} onRecapture={() => closeDialog(true)} />
    ))
    if (isAgain) await take('front')
  })
  return (
    <DetailPage title={t('register_certificate')} width="60%" height="fit-content">
      <div className={styles.steps}>
        <StepIndicator count={2} current={Number(isForm)} />
      </div>
      {isForm ? (
        <RegistrationForm enrolment={enrolment} onDone={() => close(true)} />
      ) : (
        <>
          <FormBody>
            <h2 className={styles.title}>{t('capture_identify')}</h2>
            <p className={styles.note}>{t('capture_warning')}.</p>
            <div className={styles.sides}>
              <Side
                name={t('capture_front')}
                address={pictures.front?.address}
                onTake={() => take('front')}
              />
              <Side name={t('capture_behind')} address={pictures.back?.address} onTake={() => take('back')} />
            </div>
          </FormBody>
          <DialogFooter>
            <PrimaryButton
              disabled={!pictures.front || !pictures.back}
              onClick={() => enrolment.readRequested()}
            >
              {t('continues')}
            </PrimaryButton>
          </DialogFooter>
        </>
      )}
    </DetailPage>
  )
}

function Side({ name, address, onTake }: { name: string; address: string | undefined; onTake(): void }) {
  const t = useTexts()
  return (
    <button type="button" className={styles.side} onClick={() => onTake()}>
      <span className={styles.picture} data-empty={!address || undefined}>
        {address ? <img src={address} alt={name} /> : <IdCard size={48} strokeWidth={1.25} aria-hidden />}
      </span>
      <strong>{address ? t('re_capture') : name}</strong>
    </button>
  )
}
