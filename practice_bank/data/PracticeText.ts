import type { DocumentFacts, PracticeDocument } from './documents'
import type { Person } from './Person'
import type { Unit } from './units'

/** A document on its way to a signature. The services call it a text. */
export interface PracticeText {
  readonly id: number
  /** What the document will say that it becomes. To change it: `text.facts = { ...text.facts, areaId: 3 }`. */
  facts: DocumentFacts
  /** The way that it goes, in this order. Opinions are asked beside it. */
  readonly steps: Step[]
  readonly createdAt: Date
  /** Null for a draft. */
  readonly submittedAt: Date | null
  /** When it should be signed. */
  readonly dueAt: Date
  /** Whose clerks promulgate it. */
  readonly publisher: Unit
  /** The papers that somebody missed in it, the latest last. */
  readonly additions: Addition[]
  isImportant: boolean
  /** Null where no seal is needed. */
  readonly sealStatus: 0 | 1 | null
  /** Its author has taken it back: nobody opens it any more. */
  readonly isWithdrawn: boolean
  /** 1 to 3: the bank watches how punctual each group is. */
  readonly slaGroup: number
  readonly isInTime: boolean
  /** What it has become. Of those that were promulgated long ago the bank doesn't know it. */
  document: PracticeDocument | null
  /** What else its detail says, in the keys of the wire: where a fixed text differs, and what people change. */
  detail: Readonly<Record<string, unknown>>
}

/** What one person does with a text. */
export interface Step {
  /** The services call it `textProcessId`, and for an opinion `textSignNextId`. */
  readonly id: number
  readonly kind: StepKind
  person: Person
  /** Those with the same number come together; null stands alone. */
  readonly parallel: number | null
  state: 'toCome' | 'current' | 'done' | 'rejected'
  receivedAt: Date | null
  actedAt: Date | null
  comment: string
  /** The person signs for somebody else: such texts have a list of their own. */
  readonly isByAuthorisation: boolean
  /** Who wants the opinion. The question stands in `detail`. */
  readonly askedBy: Person | null
  /** As in a text. */
  detail: Readonly<Record<string, unknown>>
}

/** A colleague initials, a clerk checks the form, an assistant reviews, leaders sign, a clerk promulgates. */
export type StepKind = 'flash' | 'formCheck' | 'review' | 'signature' | 'promulgation' | 'opinion'

/** Somebody asks the author for further papers. */
export interface Addition {
  readonly askedBy: Person
  readonly reason: string
  readonly askedAt: Date
  /** "2024-03-05" */
  readonly dueDay: string
  addedAt: Date | null
}

/** A step to come, by what is special about it. */
export const newStep = (step: Pick<Step, 'id' | 'kind' | 'person'> & Partial<Step>): Step => ({
  parallel: null,
  state: 'toCome',
  receivedAt: null,
  actedAt: null,
  comment: '',
  isByAuthorisation: false,
  askedBy: null,
  detail: {},
  ...step,
})
