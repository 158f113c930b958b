import { type StepInCharge, showPeopleInCharge } from './PeopleInChargeCard'
import styles from './PeopleLink.module.css'

/** The name of a person or a group. A tap shows who that is, and how to reach them. */
export const PeopleLink = ({ name, people }: { name: string; people: StepInCharge }) => (
  <button type="button" className={styles.link} onClick={() => showPeopleInCharge(people)}>
    {name}
  </button>
)
