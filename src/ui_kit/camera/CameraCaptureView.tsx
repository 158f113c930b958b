import { Camera, ImageUp } from 'lucide-react'
import { useEffect, useRef } from 'react'
import { takePicture } from '../../platform/camera'
import { pickFiles } from '../../platform/files'
import { useController, useControllerState, useNotices } from '../../state/hooks'
import { LogoLoadingIndicator } from '../busy/LogoLoadingIndicator'
import { PrimaryButton } from '../buttons/PrimaryButton'
import { useQuarterTurns } from '../look/useLayout'
import { translate, useTexts } from '../texts/LanguageController'
import { showErrorToast } from '../toasts/toasts'
import styles from './CameraCaptureView.module.css'
import { CameraController } from './CameraController'
import { type CapturedPaper, CaptureFrameOverlay } from './CaptureFrameOverlay'

/**
 * Takes a picture of a paper that people hold into a frame, and returns the part inside the frame. Fills its page.
 * Without a camera, people choose a picture, which is returned as it is.
 */
export function CameraCaptureView({ paper, title, note, onCaptured }: CameraCaptureViewProps) {
  const t = useTexts()
  const video = useRef<HTMLVideoElement>(null)
  const frame = useRef<HTMLDivElement>(null)
  const turns = useQuarterTurns()
  const controller = useController(() => new CameraController())
  const { stream, failure, isCapturing } = useControllerState(controller)
  useNotices(controller, () => showErrorToast(translate('capture_error')))

  useEffect(() => {
    const follow = () => void controller.visibilityChanged(!document.hidden)
    follow()
    document.addEventListener('visibilitychange', follow)
    return () => document.removeEventListener('visibilitychange', follow)
  }, [controller])

  useEffect(() => {
    if (video.current) video.current.srcObject = stream
  }, [stream])

  // The preview stops, so that people see the picture that was taken.
  useEffect(() => {
    if (isCapturing) video.current?.pause()
    else video.current?.play().catch(() => {})
  }, [isCapturing])

  const capture = () => {
    const shown = video.current
    if (!shown || !frame.current || shown.readyState < shown.HAVE_CURRENT_DATA) return
    const { clientWidth, clientHeight, videoWidth, videoHeight } = shown
    const scale = Math.max(clientWidth / videoWidth, clientHeight / videoHeight)
    const part = {
      width: frame.current.offsetWidth / scale,
      height: frame.current.offsetHeight / scale,
      turns: -turns,
    }
    void controller.captureRequested(() => takePicture(shown, part), onCaptured)
  }

  const choose = async () => {
    const [picture] = await pickFiles({ accept: 'image/*' })
    if (picture) await controller.captureRequested(async () => picture, onCaptured)
  }

  const busySign = isCapturing && (
    <div className={styles.busy}>
      <LogoLoadingIndicator />
    </div>
  )
  if (failure) {
    return (
      <div className={styles.message}>
        <p>{`Camera unavailable\n${failure}`}</p>
        <PrimaryButton look="tinted" disabled={isCapturing} onClick={choose}>
          <ImageUp size={20} aria-hidden />
          {t('choose_picture')}
        </PrimaryButton>
        {busySign}
      </div>
    )
  }
  if (!stream) return <div className={styles.message}>loading camera</div>
  return (
    <div className={styles.view}>
      <video
        ref={video}
        className={styles.preview}
        data-turned={turns || undefined}
        autoPlay
        muted
        playsInline
      />
      <CaptureFrameOverlay ref={frame} paper={paper} />
      <header className={styles.texts}>
        <strong>{title}</strong>
        <p>{note}</p>
        {paper === 'identityPaper' && <p>{t('capture_warning')}</p>}
      </header>
      {busySign}
      <footer className={styles.strip}>
        <button type="button" aria-label={t('take_photo')} disabled={isCapturing} onClick={capture}>
          <Camera size={32} aria-hidden />
        </button>
      </footer>
    </div>
  )
}

interface CameraCaptureViewProps {
  paper: CapturedPaper
  title: string
  note: string
  /** No other picture can be taken until this has finished. */
  onCaptured(picture: Blob): unknown
}
