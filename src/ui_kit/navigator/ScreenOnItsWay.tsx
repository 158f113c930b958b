import { LogoLoadingIndicator } from '../busy/LogoLoadingIndicator'
import styles from './ScreenOnItsWay.module.css'

/** Covers the page until the code of the next screen has loaded. It becomes visible only if that takes long. */
export function ScreenOnItsWay() {
  return (
    <div className={styles.sign}>
      <LogoLoadingIndicator />
    </div>
  )
}
