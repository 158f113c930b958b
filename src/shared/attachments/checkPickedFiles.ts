import { fileExtensionOf } from '../../models/fileNames'
import type { TextKey } from '../../ui_kit/texts/keys'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'

/** Whether all files can be attached. If not, people are told what is wrong with the first file that can't. */
export function checkPickedFiles(files: readonly File[], extensions = usualExtensions): boolean {
  const fault = files.map((file) => faultOf(file, extensions)).find((each) => each !== null)
  if (fault) showErrorToast(translate(fault))
  return !fault
}

export const usualExtensions: readonly string[] = [
  'doc',
  'docx',
  'xls',
  'xlsx',
  'ppt',
  'pptx',
  'pdf',
  'msg',
  'mpp',
  'txt',
  'jpeg',
  'tiff',
  'gif',
  'jpg',
  'png',
  'bmp',
  'rar',
  'zip',
]

/** 10 MiB. */
export const sizeLimit = 10_485_760

function faultOf({ name, size }: File, extensions: readonly string[]): TextKey | null {
  const extension = fileExtensionOf(name).slice(1)
  // The services accept "pdf" and "PDF", but not "Pdf".
  const isAccepted = extensions.some((each) => extension === each || extension === each.toUpperCase())
  if (!isAccepted) return 'file_not_correct_format'
  if (size === 0) return 'file_not_valid'
  return size > sizeLimit ? 'file_size_exceeds_10mb' : null
}
