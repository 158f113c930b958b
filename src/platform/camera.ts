import { draw } from './pictures'

/** Opens the rear camera if there are several. Throws the browser's error if that fails. */
export async function openCamera(): Promise<Camera> {
  // On plain http, browsers don't offer a camera.
  if (!navigator.mediaDevices)
    throw new DOMException('The page has no access to a camera', 'NotSupportedError')
  const stream = await navigator.mediaDevices.getUserMedia({
    video: { facingMode: 'environment', width: { ideal: 3840 } },
  })
  return {
    stream,
    close() {
      for (const track of stream.getTracks()) track.stop()
    },
  }
}

export interface Camera {
  readonly stream: MediaStream
  close(): void
}

/**
 * Takes a picture of the middle of the video, `width` × `height` of its pixels in size. `turns` is how far the video is
 * turned on the screen, in quarters clockwise. The picture is turned in the same way.
 */
export const takePicture = (video: HTMLVideoElement, { width, height, turns = 0 }: PicturePart) =>
  draw({ width: Math.round(width), height: Math.round(height) }, { quality: 0.7 }, (canvas) => {
    canvas.translate(width / 2, height / 2)
    canvas.rotate((turns * Math.PI) / 2)
    canvas.drawImage(video, -video.videoWidth / 2, -video.videoHeight / 2)
  })

interface PicturePart {
  width: number
  height: number
  turns?: number
}
