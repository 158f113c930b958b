import { type StepInCharge, showPeopleInCharge } from './PeopleInChargeCard'
import styles from './PeopleLink.module.css'

/** A name that leads to those behind it, and to the ways to reach them. */
export const PeopleLink = ({ name, people }: { name: string; people: StepInCharge }) => (
  <button type="button" className={styles.link} onClick={() => showPeopleInCharge(people)}>
    {name}
  </button>
)
