import { differenceInDays, subDays } from 'date-fns'
import { dayOf } from '../dates'
import { hasRole, isHead, type Person } from './Person'
import { people } from './people'
import { isPracticePerson } from './practicePeople'
import { chance } from './random'

/** A document on its way to a signature. The services call it a text. */
export interface SigningText {
  readonly id: number
  readonly author: Person
  /** Checks the form. */
  readonly clerk: Person
  /** Approves it for the signer, who may have no assistant. */
  readonly assistant: Person | undefined
  readonly signer: Person
  /** On which it was submitted: "2024-03-05". The signature is due three days later. */
  readonly day: string
  /** 1 to 3: the bank watches how punctual each group is. */
  readonly slaGroup: number
  readonly isInTime: boolean
  stage: SigningStage
}

export type SigningStage =
  | 'formCheck'
  | 'formRejected'
  | 'approval'
  | 'morePapers'
  | 'signature'
  | 'rejected'
  | 'promulgation'
  | 'promulgated'

/** Three a day since 2019, the newest of today. Those of the last three months are still on their way. */
export function inventSigningTexts(now: Date): SigningText[] {
  const { below, pick } = chance(2019)
  const assistants = new Map(people.flatMap((person) => person.leaderIds.map((id) => [id, person])))
  const authors = withPracticePeople(people)
  const heads = withPracticePeople(people.filter(isHead))
  const clerks = withPracticePeople(people.filter((person) => hasRole(person, 'VT')))

  return Array.from({ length: differenceInDays(now, new Date(2019, 0, 1)) * 3 }, (_, index) => {
    const day = subDays(now, Math.floor(index / 3))
    const signer = pick(pick(heads))
    return {
      id: 500_000 - index,
      author: pick(pick(authors)),
      clerk: pick(pick(clerks)),
      assistant: assistants.get(signer.id),
      signer,
      day: dayOf(day),
      // The third group pauses twice a year.
      slaGroup: 1 + below(day.getMonth() % 5 === 1 ? 2 : 3),
      isInTime: below(100) < 84,
      stage: pick(index < 270 ? presentStages : pastStages),
    }
  })
}

/** Those who can sign in have as much to do as all others together. */
const withPracticePeople = (group: readonly Person[]) => [group, group.filter(isPracticePerson)]

/** As often as each stands here. */
const pastStages: readonly SigningStage[] = [
  'promulgated',
  'promulgated',
  'promulgated',
  'promulgated',
  'rejected',
]
const presentStages: readonly SigningStage[] = [
  ...pastStages,
  'formCheck',
  'formCheck',
  'formRejected',
  'approval',
  'approval',
  'morePapers',
  'signature',
  'signature',
  'signature',
  'promulgation',
  'promulgation',
]
