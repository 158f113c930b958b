import styles from './CountBadge.module.css'

/** On the corner of an icon. Nothing at 0. */
export const CountBadge = ({ count }: { count: number }) =>
  count > 0 && <span className={styles.badge}>{count > 99 ? '99+' : count}</span>
