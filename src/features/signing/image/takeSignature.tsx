import { useEffect, useRef, useState } from 'react'
import { whileBusy } from '../../../ui_kit/busy/whileBusy'
import { ButtonPair } from '../../../ui_kit/buttons/ButtonPair'
import { CameraPage } from '../../../ui_kit/camera/CameraPage'
import { PicturePage } from '../../../ui_kit/dialogs/PicturePage'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'
import { watchFingers } from '../../../ui_kit/zoom/watchFingers'
import { transformOf, unzoomed, zoomedBy } from '../../../ui_kit/zoom/zoom'
import { signaturePicture } from './signaturePicture'
import styles from './takeSignature.module.css'

/** Lets people photograph their signature on paper, or choose a picture of it. Returns undefined if they go back. */
export const takeSignature = () => navigation.openPage<Blob>((close) => <SignaturePage onTaken={close} />)

function SignaturePage({ onTaken }: { onTaken(picture: Blob): void }) {
  const t = useTexts()
  const crop = async (photo: Blob) => {
    const picture = await cropSignature(photo)
    if (picture) onTaken(picture)
  }
  return (
    <CameraPage
      pageTitle={t('take_image_sign')}
      paper="signature"
      title={t('image_sign')}
      note={t('take_image_sign_note')}
      onCaptured={crop}
    />
  )
}

/** Lets people cut out the signature. Throws an error if the file isn't a picture. */
async function cropSignature(photo: Blob) {
  const image = await createImageBitmap(photo)
  const address = URL.createObjectURL(photo)
  try {
    return await navigation.openPage<Blob>((close) => (
      <CropPage image={image} address={address} onAccept={close} onAgain={() => close()} />
    ))
  } finally {
    URL.revokeObjectURL(address)
    image.close()
  }
}

/** People enlarge and move the signature until it fills the frame. */
function CropPage({ image, address, onAccept, onAgain }: CropPageProps) {
  const t = useTexts()
  const frame = useRef<HTMLDivElement>(null)
  const [zoom, setZoom] = useState(unzoomed)
  useEffect(() => {
    if (!frame.current) return
    return watchFingers(frame.current, (move) => setZoom((zoom) => zoomedBy(zoom, move, 4)))
  }, [])

  const accept = async () => {
    if (!frame.current) return
    const { clientWidth: width, clientHeight: height } = frame.current
    const picture = await whileBusy(() => signaturePicture(image, { width, height }, zoom))
    if (picture) onAccept(picture)
    else showErrorToast(t('no_ink_in_image_sign'))
  }
  return (
    <PicturePage
      title={t('take_image_sign')}
      buttons={
        <ButtonPair
          cancelLabel={t('re_capture')}
          confirmLabel={t('accept_capture')}
          onCancel={onAgain}
          onConfirm={accept}
        />
      }
    >
      <div className={styles.crop}>
        <p>{t('zoom_move_note')}</p>
        <div ref={frame} className={styles.frame}>
          <img
            src={address}
            alt={t('image_sign')}
            draggable={false}
            style={{ transform: transformOf(zoom) }}
          />
        </div>
      </div>
    </PicturePage>
  )
}

interface CropPageProps {
  image: ImageBitmap
  /** The URL of the same picture. */
  address: string
  onAccept(picture: Blob): void
  onAgain(): void
}
