import type { ReactNode } from 'react'
import { DetailPage } from './DetailPage'
import { DialogFooter } from './DialogFooter'
import styles from './PicturePage.module.css'

/**
 * A picture as large as the screen, with buttons below it.
 *
 *   <PicturePage title={t('crop_image')} buttons={<PrimaryButton onClick={cut}>{t('confirm')}</PrimaryButton>}>
 *     <img src={address} alt={t('upload_avatar')} />
 *   </PicturePage>
 */
export const PicturePage = ({ title, buttons, children }: PicturePageProps) => (
  <DetailPage title={title}>
    <div className={styles.picture}>{children}</div>
    <DialogFooter>
      <div className={styles.buttons}>{buttons}</div>
    </DialogFooter>
  </DetailPage>
)

interface PicturePageProps {
  title: string
  buttons: ReactNode
  children: ReactNode
}
