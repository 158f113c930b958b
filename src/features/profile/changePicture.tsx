import { pickAttachments } from '../../shared/attachments/AttachmentPickerButton'
import { useController, useControllerState } from '../../state/hooks'
import { ButtonPair } from '../../ui_kit/buttons/ButtonPair'
import { PicturePage } from '../../ui_kit/dialogs/PicturePage'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { stillHere } from '../../ui_kit/navigator/stillHere'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { AvatarController } from './AvatarController'
import styles from './changePicture.module.css'
import { cropPicture } from './cropPicture'

export async function changePicture() {
  const picture = await pickPicture()
  if (picture) {
    await navigation.openPage((close) => <AvatarUploadPage picture={picture} onSaved={() => close()} />)
  }
}

/** Lets people pick a picture and choose a part of it. Returns undefined if they leave. */
async function pickPicture() {
  const isStillHere = stillHere()
  const [file] = await pickAttachments({ extensions: ['jpeg', 'tiff', 'jpg', 'png'], multiple: false })
  return file && isStillHere() ? cropPicture(file) : undefined
}

function AvatarUploadPage({ picture, onSaved }: { picture: Blob; onSaved(): void }) {
  const t = useTexts()
  const avatar = useController(() => new AvatarController(picture))
  const { address } = useControllerState(avatar)
  const chooseAnother = async () => {
    const other = await pickPicture()
    if (other) avatar.pictureChosen(other)
  }
  const save = async () => {
    if (await avatar.saveRequested()) onSaved()
  }
  return (
    <PicturePage
      title={t('upload_avatar')}
      buttons={
        <ButtonPair
          cancelLabel={t('choose_image_other')}
          confirmLabel={t('save_image')}
          onCancel={chooseAnother}
          onConfirm={save}
        />
      }
    >
      <img className={styles.picture} src={address} alt={t('upload_avatar')} />
    </PicturePage>
  )
}
