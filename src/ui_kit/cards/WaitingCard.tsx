import { DotsLoadingIndicator } from '../busy/DotsLoadingIndicator'
import { CardFrame } from './CardFrame'
import styles from './WaitingCard.module.css'

export const WaitingCard = () => (
  <CardFrame>
    <div className={styles.waiting}>
      <DotsLoadingIndicator />
    </div>
  </CardFrame>
)
