import { shrinkPicture } from '../../../platform/pictures'
import { ButtonPair } from '../../../ui_kit/buttons/ButtonPair'
import { CameraPage } from '../../../ui_kit/camera/CameraPage'
import { PicturePage } from '../../../ui_kit/dialogs/PicturePage'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './takePaper.module.css'

export type PaperSide = 'front' | 'back'

/** Lets people photograph one side of the paper, or choose a picture of it. Returns undefined if they go back. */
export const takePaper = (side: PaperSide) =>
  navigation.openPage<Blob>((close) => <PaperPage side={side} onTaken={close} />)

function PaperPage({ side, onTaken }: { side: PaperSide; onTaken(picture: Blob): void }) {
  const t = useTexts()
  const check = async (photo: Blob) => {
    // A chosen photo can be of any size.
    const picture = await shrinkPicture(photo, { width: 1600, height: 1600, quality: 0.7 })
    if (!picture) throw new Error('This is no picture')
    if (await isAccepted(picture)) onTaken(picture)
  }
  return (
    <CameraPage
      pageTitle={t('information_representative')}
      paper="identityPaper"
      title={t(side === 'front' ? 'identify_front' : 'identify_behind')}
      note={t('label_identify')}
      onCaptured={check}
    />
  )
}

/** Shows the picture and asks whether it is good enough. */
async function isAccepted(picture: Blob) {
  const address = URL.createObjectURL(picture)
  try {
    return await navigation.openPage<boolean>((close) => <CheckPage address={address} close={close} />)
  } finally {
    URL.revokeObjectURL(address)
  }
}

function CheckPage({ address, close }: { address: string; close(isAccepted: boolean): void }) {
  const t = useTexts()
  return (
    <PicturePage
      title={t('information_representative')}
      buttons={
        <ButtonPair
          cancelLabel={t('re_capture')}
          confirmLabel={t('accept_capture')}
          onCancel={() => close(false)}
          onConfirm={() => close(true)}
        />
      }
    >
      <img className={styles.picture} src={address} alt={t('information_representative')} />
    </PicturePage>
  )
}
