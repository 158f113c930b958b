import styles from './DashedDivider.module.css'

/** A dashed line in the colour of the text around it. */
export function DashedDivider() {
  return <hr className={styles.divider} />
}
