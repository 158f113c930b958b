import { IdCard } from 'lucide-react'
import { SessionStore } from '../../state/Session'
import styles from './EcardButton.module.css'
import { openEcard } from './openEcard'

export const EcardButton = () => (
  <button
    type="button"
    className={styles.button}
    onClick={() => openEcard(SessionStore.current.userName, 'inside')}
  >
    <IdCard size={18} aria-hidden />
    E-Card
  </button>
)
