import { pickFiles } from '../../platform/files'
import { shrinkPicture } from '../../platform/pictures'
import { randomUuid } from '../../platform/randomUuid'
import type { MiniAppHost } from '../host/MiniAppHost'
import { miniAppFiles } from '../host/miniAppFiles'
import { type JsonMap, read, required, strictText, strictWhole } from '../values/readers'
import { folders } from './folders'

const choices: Readonly<Record<string, { readonly isPhoto?: boolean; readonly multiple?: boolean }>> = {
  pick_image_from_gallery: {},
  pick_image_from_camera: { isPhoto: true },
  pick_multiple_image_from_gallery: { multiple: true },
}

/** Handles the message "image_picker": people pick pictures, and the script receives the paths. */
export async function pickImages(host: MiniAppHost, { sentTime, ...message }: JsonMap) {
  const table = { action: required(strictText), imageQuality: required(strictWhole) }
  const { action, imageQuality } = read(table, message)
  if (imageQuality < 0 || imageQuality > 100) return
  const choice = host.stage.isInFront && Object.hasOwn(choices, action) ? choices[action] : undefined
  const picked = choice ? await pickFiles({ accept: 'image/*', ...choice }) : []
  const paths = await Promise.all(picked.map((picture) => keep(picture, imageQuality / 100)))
  host.postMessage({ type: 'image_picker_callback', message: { result: JSON.stringify(paths), sentTime } })
}

/** Stores a picture in a folder of its own, because names may repeat. */
async function keep(picture: File, quality: number) {
  const size = { width: Number.POSITIVE_INFINITY, height: Number.POSITIVE_INFINITY }
  const smaller = quality < 1 ? await shrinkPicture(picture, { ...size, quality }) : null
  return miniAppFiles().put(`${folders.getTemporaryPath}/${randomUuid()}/${picture.name}`, smaller ?? picture)
}
