import { lazy, Suspense, useEffect, useState } from 'react'
import { isTabletLayout } from '../ui_kit/look/layout'
import { logoPath } from '../ui_kit/look/logoPath'
import type { ScreenProps } from '../ui_kit/navigator/routes'
import { useTexts } from '../ui_kit/texts/LanguageController'
import { LanguageSwitch } from '../ui_kit/texts/LanguageSwitch'
import { LoginForm } from './LoginForm'
import styles from './LoginScreen.module.css'

/** Comes when the form has been drawn, which works without it. */
const VersionLine = lazy(async () => {
  const loaded = await import('./version/VersionLine').catch(() => null)
  return { default: loaded?.VersionLine ?? (() => null) }
})

/** The first page. Phone and tablet differ in sizes and pictures only. */
export function LoginScreen({ args }: ScreenProps<'/LoginScreen'>) {
  const t = useTexts()
  const [isShown, setIsShown] = useState(false)
  useEffect(() => setIsShown(true), [])
  return (
    <main className={styles.page}>
      <div className={styles.top}>
        {isShown && (
          <Suspense>
            <VersionLine />
          </Suspense>
        )}
        <LanguageSwitch />
      </div>
      <h1 className={styles.title}>
        <img src={logoPath} alt="" />
        TESSEL
      </h1>
      <LoginForm given={isTabletLayout() ? undefined : args} />
      <footer className={styles.footer}>{t('coppyright')}</footer>
    </main>
  )
}
