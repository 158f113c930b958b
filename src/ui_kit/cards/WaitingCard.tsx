import { DotsLoadingIndicator } from '../busy/DotsLoadingIndicator'
import { CardFrame } from './CardFrame'
import styles from './WaitingCard.module.css'

/** Keeps the place of a card that is still loading. */
export const WaitingCard = () => (
  <CardFrame>
    <div className={styles.waiting}>
      <DotsLoadingIndicator />
    </div>
  </CardFrame>
)
