import { fileExtensionOf } from '../../models/fileNames'
import { pickFiles } from '../../platform/files'
import { Prefs } from '../../platform/Prefs'
import { hasPermission } from '../../platform/permissions'
import { shrinkPicture } from '../../platform/pictures'
import { whileBusy } from '../../ui_kit/busy/whileBusy'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'
import { showPermissionDenied } from './PermissionDeniedDialog'

/** Lets people take a photo, or choose pictures from the device. The pictures are made smaller for the upload. */
export async function pickImages(
  source: 'takePhoto' | 'gallery',
  { multiple = true } = {},
): Promise<readonly File[]> {
  const { facility, firstTimeKey } = sources[source]
  const isFirstTime = Prefs.getBoolOrTrue(firstTimeKey)
  if (!isFirstTime && !(await hasPermission(facility))) {
    void showPermissionDenied()
    return []
  }
  Prefs.setBool(firstTimeKey, false)

  const isPhoto = source === 'takePhoto'
  const pictures = await pickFiles({ accept: 'image/*', multiple: multiple && !isPhoto, isPhoto })
  if (pictures.length === 0) return []
  try {
    return await whileBusy(async () => {
      const files: File[] = []
      // Prepares one picture at a time, because each needs about 50 MB of memory.
      for (const picture of pictures) files.push(await prepare(picture, files.length))
      return files
    })
  } catch {
    showErrorToast(translate('file_not_correct_format'))
    return []
  }
}

/** Don't correct the spelling of the keys, because devices have stored values under them. */
const sources = {
  takePhoto: { facility: 'camera', firstTimeKey: 'fisrtTimeAccessPermissionCamera' },
  gallery: { facility: 'photos', firstTimeKey: 'fisrtTimeAccessPermissionGallery' },
} as const

/**
 * Makes a picture smaller, if the browser can read it. The new name contains "image_picker", because the upload
 * replaces such names by numbered ones.
 */
async function prepare(picture: File, index: number) {
  const shrunk = await shrinkPicture(picture, { width: 1920, height: 1080, quality: 0.5 })
  const extension = shrunk ? extensions[shrunk.type] : fileExtensionOf(picture.name)
  const content = shrunk ?? picture
  return new File([content], `image_picker_${Date.now() + index}${extension}`, { type: content.type })
}

const extensions: Readonly<Record<string, string>> = { 'image/jpeg': '.jpg', 'image/png': '.png' }
