import { isTabletLayout } from '../ui_kit/look/layout'
import { logoPath } from '../ui_kit/look/logoPath'
import type { ScreenProps } from '../ui_kit/navigator/routes'
import { useTexts } from '../ui_kit/texts/LanguageController'
import { LanguageSwitch } from '../ui_kit/texts/LanguageSwitch'
import { Later, loadLater } from './Later'
import { LoginForm } from './LoginForm'
import styles from './LoginScreen.module.css'

const VersionLine = loadLater(async () => (await import('./version/VersionLine')).VersionLine)

/** The first page. Phones and tablets differ only in sizes and pictures. */
export function LoginScreen({ args }: ScreenProps<'/LoginScreen'>) {
  const t = useTexts()
  return (
    <main className={styles.page}>
      <div className={styles.top}>
        <Later>
          <VersionLine />
        </Later>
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
