import { removeVietnameseDiacritics } from './diacritics'
import { formatDecimal } from './numbers'

/** Returns the extension with its dot: ".pdf". A name whose only dot is at its start has no extension. */
export const fileExtensionOf = (path: string) => /[^/](\.[^./]*)$/.exec(path)?.[1] ?? ''

export const isPdfFile = (path: string) => fileExtensionOf(path).toLowerCase() === '.pdf'

export const isImageFile = (path: string) =>
  ['.png', '.jpg', '.jpeg'].includes(fileExtensionOf(path).toLowerCase())

/** Returns the name of the picture for this kind of file. It is in "assets/svg/". */
export const fileTypeIcon = (name: string) => icons[fileExtensionOf(name)] ?? 'ic_other_file.svg'

const icons: Readonly<Record<string, string>> = {
  '.pdf': 'ic_pdf.svg',
  '.jpg': 'ic_image_file.svg',
  '.png': 'ic_image_file.svg',
  '.jpeg': 'ic_image_file.svg',
  '.tiff': 'ic_image_file.svg',
  '.gif': 'ic_image_file.svg',
  '.bmp': 'ic_image_file.svg',
  '.xls': 'ic_excel.svg',
  '.xlsx': 'ic_excel.svg',
  '.pptx': 'ic_powerpoint.svg',
  '.ppt': 'ic_powerpoint.svg',
  '.docx': 'ic_word.svg',
  '.doc': 'ic_word.svg',
  '.zip': 'ic_zip_file.svg',
  '.rar': 'ic_zip_file.svg',
}

/** Writes a size as the services count it: 1,000 bytes are a kilobyte. */
export const formatFileSize = (bytes: number) =>
  bytes > 1_000_000 ? `${formatDecimal(bytes / 1_000_000)} MB` : `${formatDecimal(bytes / 1_000)} KB`

/** Writes a size for lists of a document's files. A megabyte has 1024 times 1024 bytes there. */
export const formatSizeInMb = (bytes: number) => `${(bytes / 1_048_576).toFixed(2)} MB`

/**
 * Returns the name to show, in one line. Removes marks that change the direction of writing: they would show
 * "Ảnh_gpj.exe" as "Ảnh_exe.jpg". In names from some computers, accents are characters of their own, which Firefox
 * would draw beside their letters.
 */
export const shownFileName = (name: string) =>
  name
    .normalize()
    .replaceAll(/\s/g, ' ')
    .replaceAll(/[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g, '')

/** Shortens a long name to its first 50 characters and the extension. */
export function shortenFileName(fileName: string) {
  const name = shownFileName(fileName)
  if (name.length <= 50) return name
  const extension = fileExtensionOf(name)
  const start = name.slice(0, 50).replaceAll(extension, '')
  return extension.length > 10 ? `${start}...` : `${start}..${extension}`
}

/**
 * Returns a name that every file system accepts: "Bao_cao_1.pdf" for "Báo cáo (1).pdf". Different names can become the
 * same.
 */
export function normaliseFileName(name: string) {
  const extension = fileExtensionOf(name)
  const base = name.slice(name.lastIndexOf('/') + 1, name.length - extension.length)
  return (
    removeVietnameseDiacritics(base)
      .replace(/[^a-zA-Z0-9]+/g, '_')
      .replace(/^_|_$/g, '') + extension
  )
}
