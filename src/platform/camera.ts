import { draw } from './pictures'

/** The rear camera where there are several. Fails with the browser's reason. */
export async function openCamera(): Promise<Camera> {
  // Browsers give no camera to a page that came over plain http.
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
  /** For the `srcObject` of a video element. */
  readonly stream: MediaStream
  close(): void
}

/**
 * What stands in the middle of the video at this moment, a part of it as large as `width` × `height` of its
 * pixels. The video may be drawn turned, in quarters clockwise: the picture is as the person sees it.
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
