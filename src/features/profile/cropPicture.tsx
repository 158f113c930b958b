import { useState } from 'react'
import ReactCrop, { convertToPixelCrop, type PercentCrop } from 'react-image-crop'
import 'react-image-crop/dist/ReactCrop.css'
import { draw } from '../../platform/pictures'
import { whileBusy } from '../../ui_kit/busy/whileBusy'
import { PrimaryButton } from '../../ui_kit/buttons/PrimaryButton'
import { PicturePage } from '../../ui_kit/dialogs/PicturePage'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { translate, useTexts } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'
import styles from './changePicture.module.css'

/**
 * Lets people choose a part of a picture, and returns it as JPEG. Undefined if they leave, or if the picture can't be
 * read.
 */
export async function cropPicture(picture: Blob) {
  const image = await createImageBitmap(picture).catch(() => null)
  if (!image) return void showErrorToast(translate('file_not_correct_format'))
  const address = URL.createObjectURL(picture)
  try {
    const part = await navigation.openPage<PercentCrop>((close) => (
      <CropPage address={address} onCut={close} />
    ))
    return part && (await whileBusy(() => cut(image, part)))
  } finally {
    URL.revokeObjectURL(address)
    image.close()
  }
}

/** Shows the picture with a frame around the chosen part. At first that is the whole picture. */
function CropPage({ address, onCut }: { address: string; onCut(part: PercentCrop): void }) {
  const t = useTexts()
  const [part, setPart] = useState<PercentCrop>({ unit: '%', x: 0, y: 0, width: 100, height: 100 })
  return (
    <PicturePage
      title={t('crop_image')}
      buttons={<PrimaryButton onClick={() => onCut(part)}>{t('confirm')}</PrimaryButton>}
    >
      <div className={styles.frame}>
        <ReactCrop
          crop={part}
          keepSelection
          minWidth={40}
          minHeight={40}
          ariaLabels={{
            cropArea: t('crop_area'),
            nwDragHandle: t('crop_top_left'),
            nDragHandle: t('crop_top'),
            neDragHandle: t('crop_top_right'),
            eDragHandle: t('crop_right'),
            seDragHandle: t('crop_bottom_right'),
            sDragHandle: t('crop_bottom'),
            swDragHandle: t('crop_bottom_left'),
            wDragHandle: t('crop_left'),
          }}
          onChange={(_, part) => setPart(part)}
        >
          <img src={address} alt={t('upload_avatar')} />
        </ReactCrop>
      </div>
    </PicturePage>
  )
}

function cut(image: ImageBitmap, part: PercentCrop) {
  const { x, y, width, height } = convertToPixelCrop(part, image.width, image.height)
  // Phones can't draw a picture whose sides are longer than 4096 pixels.
  const scale = Math.min(1, 4096 / Math.max(width, height))
  const size = { width: Math.round(width * scale), height: Math.round(height * scale) }
  return draw(size, { quality: 1 }, (canvas) =>
    canvas.drawImage(image, x, y, width, height, 0, 0, size.width, size.height),
  )
}
