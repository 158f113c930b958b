import styles from './CountBadge.module.css'

/** A number on the corner of an icon. Hidden if it is 0. */
export const CountBadge = ({ count }: { count: number }) =>
  count > 0 && <span className={styles.badge}>{count > 99 ? '99+' : count}</span>
