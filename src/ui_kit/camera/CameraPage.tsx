import type { ComponentProps } from 'react'
import { PageTitleBar } from '../navigator/PageTitleBar'
import { CameraCaptureView } from './CameraCaptureView'
import styles from './CameraPage.module.css'

export function CameraPage({ pageTitle, ...view }: CameraPageProps) {
  return (
    <main className={styles.page}>
      <PageTitleBar title={pageTitle} />
      <div className={styles.camera}>
        <CameraCaptureView {...view} />
      </div>
    </main>
  )
}

type CameraPageProps = ComponentProps<typeof CameraCaptureView> & { pageTitle: string }
