import { LogoLoadingIndicator } from '../busy/LogoLoadingIndicator'
import styles from './ScreenOnItsWay.module.css'

/** Lies over the page until the code of the next one has come. It shows only when that takes long. */
export function ScreenOnItsWay() {
  return (
    <div className={styles.sign}>
      <LogoLoadingIndicator />
    </div>
  )
}
