import styles from './SecurityName.module.css'

/** Shows how confidential a document or text is. The `id` 2 means secret, which is highlighted. */
export const SecurityName = ({ id, name }: { id: number; name: string }) =>
  id === 2 && name ? <span className={styles.secret}>{name}</span> : name
