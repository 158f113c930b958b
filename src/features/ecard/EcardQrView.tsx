import { Clock } from 'lucide-react'
import { QRCodeSVG } from 'qrcode.react'
import { useControllerState } from '../../state/hooks'
import type { Countdown } from '../../ui_kit/codes/Countdown'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './EcardQrView.module.css'

/** The QR code for the camera of another phone, and how long it is still valid. */
export function EcardQrView({ content, countdown }: { content: string; countdown: Countdown }) {
  const t = useTexts()
  return (
    <div className={styles.view}>
      <QRCodeSVG value={content} size={165} title={t('qr_code')} />
      <p>
        <Clock size={20} aria-hidden />
        {t('update_after')} <Seconds countdown={countdown} />
      </p>
    </div>
  )
}

const Seconds = ({ countdown }: { countdown: Countdown }) => (
  <b>{useControllerState(countdown).secondsLeft}s</b>
)
