import { CameraPage } from '../../../src/ui_kit/camera/CameraPage'
import type { CapturedPaper } from '../../../src/ui_kit/camera/CaptureFrameOverlay'
import { navigation } from '../../../src/ui_kit/navigator/NavigationService'
import { paperPicture } from '../samples'
import type { Group } from '../table'

export const camera: Group = {
  CameraPage: {
    'identity paper': () => show('identityPaper', filmPaper),
    signature: () => show('signature', filmPaper),
    loading: () => show('signature', () => new Promise(() => {})),
    failed: () =>
      show('signature', async () => {
        throw new DOMException('Permission denied', 'NotAllowedError')
      }),
    'a picture is being dealt with': async () => {
      show('identityPaper', filmPaper, () => new Promise(() => {}))
      const video = () => document.querySelector('video')
      while (!video()?.currentTime || !video()?.videoWidth) {
        await new Promise((resolve) => setTimeout(resolve, 50))
      }
      document.querySelector<HTMLElement>('main footer button')?.click()
    },
  },
}

/** Opens the page with an invented camera, because the machine that takes the gallery's pictures has none. */
function show(
  paper: CapturedPaper,
  getUserMedia: () => Promise<MediaStream>,
  onCaptured: (picture: Blob) => unknown = showPicture,
) {
  Object.defineProperty(navigator, 'mediaDevices', { value: { getUserMedia }, configurable: true })
  void navigation.openPage(() => (
    <CameraPage
      pageTitle="Ảnh chụp"
      paper={paper}
      title="Mặt trước"
      note="Đặt giấy tờ trên nền phẳng"
      onCaptured={onCaptured}
    />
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
