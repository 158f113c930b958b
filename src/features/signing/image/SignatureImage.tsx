import { Camera, ImageUp, Signature } from 'lucide-react'
import { useController, useControllerState } from '../../../state/hooks'
import { PrimaryButton } from '../../../ui_kit/buttons/PrimaryButton'
import { askConfirmation } from '../../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../../ui_kit/dialogs/PictureMessage'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './SignatureImage.module.css'
import { SignatureImageController } from './SignatureImageController'
import { takeSignature } from './takeSignature'

/** The picture of the person's signature, which appears on the texts that they sign. */
export function SignatureImage({ close }: ScreenProps<'/signatureImage'>) {
  const t = useTexts()
  const signature = useController(
    () => new SignatureImageController(),
    ({ registered }) => registered.load(),
  )
  const { taken } = useControllerState(signature)
  const { value } = useControllerState(signature.registered)
  const registered = value?.image && `data:image/png;base64,${value.image.base64Image}`
  const shown = taken?.address ?? registered

  const take = async () => {
    const picture = await takeSignature()
    if (picture) signature.pictureTaken(picture)
  }
  const confirm = async () => {
    if ((await askToUpload()) && (await signature.uploadRequested())) close(true)
  }
  return (
    <FormDialog
      title={t('configure_image_sign')}
      isChanged={taken !== null}
      cancelLabel={t('cancel_template')}
      canConfirm={taken !== null}
      onConfirm={confirm}
    >
      <div className={styles.head}>
        <strong>
          {t('image_sign')}
          <span> *</span>:
        </strong>
        <div>
          <PrimaryButton look="tinted" onClick={take}>
            <Camera size={20} aria-hidden />
            {t('take_photo')}
          </PrimaryButton>
        </div>
      </div>
      <div className={styles.picture} data-empty={!shown || undefined}>
        {shown ? (
          <img src={shown} alt={t('image_sign')} />
        ) : (
          <LoadedView loaded={signature.registered}>
            {() => <Signature size={64} strokeWidth={1.25} aria-hidden />}
          </LoadedView>
        )}
      </div>
    </FormDialog>
  )
}

const askToUpload = () =>
  askConfirmation({
    title: translate('notify_lable'),
    message: (
      <PictureMessage icon={ImageUp}>
        <strong>{translate('confirm_upload')}</strong>
        <span>{translate('confirm_image_sign')}</span>
      </PictureMessage>
    ),
    cancelLabel: translate('cancels'),
    confirmLabel: translate('confirm'),
  })
