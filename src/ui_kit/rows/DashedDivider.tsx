import styles from './DashedDivider.module.css'

/** Takes the colour of the text around it. */
export function DashedDivider() {
  return <hr className={styles.divider} />
}
