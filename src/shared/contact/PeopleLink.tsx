import { type StepInCharge, showPeopleInCharge } from './PeopleInChargeCard'
import styles from './PeopleLink.module.css'

/** A name. A tap shows the people behind it, and how to reach them. */
export const PeopleLink = ({ name, people }: { name: string; people: StepInCharge }) => (
  <button type="button" className={styles.link} onClick={() => showPeopleInCharge(people)}>
    {name}
  </button>
)
