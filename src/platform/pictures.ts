/**
 * Returns a copy that fits into these bounds. PNG stays PNG, because it may be transparent. Everything else becomes
 * JPEG. Null if the browser can't read the picture.
 */
export async function shrinkPicture(picture: Blob, { width, height, quality }: PictureBounds) {
  const image = await createImageBitmap(picture).catch(() => null)
  if (!image) return null
  const scale = Math.min(1, width / image.width, height / image.height)
  const size = { width: Math.round(image.width * scale), height: Math.round(image.height * scale) }
  const type = picture.type === 'image/png' ? picture.type : 'image/jpeg'
  try {
    return await draw(size, { type, quality }, (canvas) =>
      canvas.drawImage(image, 0, 0, size.width, size.height),
    )
  } finally {
    image.close()
  }
}

interface PictureBounds {
  readonly width: number
  readonly height: number
  /** From 0 to 1. */
  readonly quality: number
}

export async function draw(
  { width, height }: { width: number; height: number },
  { type = 'image/jpeg', quality }: { type?: string; quality: number },
  paint: (canvas: CanvasRenderingContext2D) => void,
): Promise<Blob> {
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const context = canvas.getContext('2d')
  if (!context) throw new Error('There is no room for a picture')
  if (type === 'image/jpeg') {
    context.fillStyle = 'white'
    context.fillRect(0, 0, width, height)
  }
  paint(context)
  return new Promise((resolve, reject) => {
    canvas.toBlob((blob) => (blob ? resolve(blob) : reject(new Error('The picture is empty'))), type, quality)
  })
}
