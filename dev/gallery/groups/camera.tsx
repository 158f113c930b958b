import { CameraCaptureView } from '../../../src/ui_kit/camera/CameraCaptureView'
import type { CapturedPaper } from '../../../src/ui_kit/camera/CaptureFrameOverlay'
import { navigation } from '../../../src/ui_kit/navigator/NavigationService'
import { paperPicture } from '../samples'
import type { Group } from '../table'

export const camera: Group = {
  CameraCaptureView: {
    'identity paper': () => show('identityPaper', filmPaper),
    signature: () => show('signature', filmPaper),
    loading: () => show('signature', () => new Promise(() => {})),
    failed: () =>
      show('signature', async () => {
        throw new DOMException('Permission denied', 'NotAllowedError')
      }),
    'a picture is being dealt with': async () => {
      show('identityPaper', filmPaper, () => new Promise(() => {}))
      while (!document.querySelector('video')?.currentTime) {
        await new Promise((resolve) => setTimeout(resolve, 50))
      }
      document.querySelector<HTMLElement>('main footer button')?.click()
    },
  },
}

/** With a camera of its own, since the machine that takes the gallery's pictures has none. */
function show(
  paper: CapturedPaper,
  getUserMedia: () => Promise<MediaStream>,
  onCaptured: (picture: Blob) => unknown = showPicture,
) {
  Object.defineProperty(navigator, 'mediaDevices', { value: { getUserMedia }, configurable: true })
  void navigation.openPage(() => (
    <main>
      <CameraCaptureView
        paper={paper}
        title="Mặt trước"
        note="Đặt giấy tờ trên nền phẳng"
        onCaptured={onCaptured}
      />
    </main>
  ))
}

const showPicture = (picture: Blob) =>
  navigation.openPage((close) => (
    <button type="button" onClick={() => close()}>
      <img src={URL.createObjectURL(picture)} width={300} alt="Ảnh đã chụp" />
    </button>
  ))

async function filmPaper() {
  const picture = Object.assign(new Image(), { src: paperPicture, width: 954, height: 600 })
  await picture.decode()
  const canvas = Object.assign(document.createElement('canvas'), { width: 1080, height: 1920 })
  const context = canvas.getContext('2d')
  const film = () => {
    if (!context) return
    context.fillStyle = '#875'
    context.fillRect(0, 0, 1080, 1920)
    context.drawImage(picture, 63, 660, 954, 600)
  }
  film()
  setInterval(film, 100)
  return canvas.captureStream()
}
