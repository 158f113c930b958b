import styles from './SecurityName.module.css'

/** How confidential a document or text is. The secret ones stand out. */
export const SecurityName = ({ id, name }: { id: number; name: string }) =>
  id === 2 && name ? <span className={styles.secret}>{name}</span> : name
