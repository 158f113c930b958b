import { draw } from '../../../platform/pictures'
import type { Zoom } from '../../../ui_kit/zoom/zoom'

/** Returns the part of a photo that is visible in the frame, with transparent paper. Null if there is no ink. */
export async function signaturePicture(photo: ImageBitmap, frame: Size, zoom: Zoom) {
  const ratio = devicePixelRatio
  const size = { width: Math.round(frame.width * ratio), height: Math.round(frame.height * ratio) }
  let hasInk = false
  const picture = await draw(size, { type: 'image/png', quality: 1 }, (canvas) => {
    // A chosen picture may be transparent. Draw it on white, as people see it.
    canvas.fillStyle = 'white'
    canvas.fillRect(0, 0, size.width, size.height)
    const { left, top, width, height } = placeIn(frame, photo)
    const scale = ratio * zoom.scale
    canvas.setTransform(scale, 0, 0, scale, size.width * zoom.x, size.height * zoom.y)
    canvas.drawImage(photo, left, top, width, height)
    const pixels = canvas.getImageData(0, 0, size.width, size.height)
    hasInk = clearPaper(pixels.data)
    canvas.putImageData(pixels, 0, 0)
  })
  return hasInk ? picture : null
}

interface Size {
  readonly width: number
  readonly height: number
}

/** Places the whole photo in the middle of the frame, like `object-fit: contain`. */
function placeIn(frame: Size, photo: Size) {
  const scale = Math.min(frame.width / photo.width, frame.height / photo.height)
  const [width, height] = [photo.width * scale, photo.height * scale]
  return { width, height, left: (frame.width - width) / 2, top: (frame.height - height) / 2 }
}

/**
 * Makes all light pixels transparent. Each pixel has four numbers: red, green, blue and opacity. Returns whether
 * anything is left.
 */
export function clearPaper(pixels: Uint8ClampedArray) {
  for (let start = 0; start < pixels.length; start += 4) {
    const [red = 0, green = 0, blue = 0] = pixels.subarray(start, start + 3)
    if (Math.hypot(255 - red, 255 - green, 255 - blue) < 200) pixels.fill(0, start, start + 4)
  }
  return pixels.some((value) => value > 0)
}
