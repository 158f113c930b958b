import type { Bank } from './Bank'
import { Refusal } from './Call'
import type { Person } from './data/Person'
import type { PracticeText } from './data/PracticeText'
import { takeTurn } from './texts'

/** Texts that are signed in the background. The result stays until the next job begins. */
interface SigningJob {
  readonly count: number
  signed: number
  failed: number
}

/** Signs these texts within about 12 seconds. Each person can have only one job at a time. */
export function startSigning(
  bank: Bank,
  person: Person,
  texts: readonly PracticeText[],
  turn: Parameters<typeof takeTurn>[3] = {},
) {
  if (isRunning(signingJobOf(bank, person))) throw new Refusal('4002', 'Đồng chí đang có văn bản được ký')
  const job: SigningJob = { count: texts.length, signed: 0, failed: 0 }
  jobsOf(bank).set(person, job)
  texts.forEach((text, index) => {
    bank.after((12 * (index + 1)) / texts.length, () => {
      try {
        takeTurn(bank, text, person, turn)
        job.signed += 1
      } catch {
        // Meanwhile somebody else has signed or rejected the text.
        job.failed += 1
      }
    })
  })
}

export const signingJobOf = (bank: Bank, person: Person) => jobsOf(bank).get(person)

export const isRunning = (job?: SigningJob) => job !== undefined && job.signed + job.failed < job.count

const jobsOf = (bank: Bank) => bank.keep('signing jobs', () => new Map<Person, SigningJob>())
