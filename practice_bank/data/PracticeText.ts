import type { DocumentFacts, PracticeDocument } from './documents'
import type { Person } from './Person'
import type { Unit } from './units'

/** A document on its way to a signature. The services call it a text. */
export interface PracticeText {
  readonly id: number
  /** The content of the later document. To change it: `text.facts = { ...text.facts, areaId: 3 }`. */
  facts: DocumentFacts
  /** The steps in their order. Opinions are here, too, but the text doesn't wait for them. */
  readonly steps: Step[]
  readonly createdAt: Date
  /** Null for a draft. */
  readonly submittedAt: Date | null
  /** When the text should be signed. */
  readonly dueAt: Date
  /** The unit whose clerks promulgate the text. */
  readonly publisher: Unit
  /** Requests for missing papers, the latest last. */
  readonly additions: Addition[]
  isImportant: boolean
  /** Null if no seal is needed. 0: sealed. 1: not sealed yet. */
  readonly sealStatus: 0 | 1 | null
  /** Whether the author has withdrawn the text. Then nobody can open it. */
  readonly isWithdrawn: boolean
  /** 1 to 3. The bank measures how punctual each group is. */
  readonly slaGroup: number
  readonly isInTime: boolean
  /** The document that the text has become. Null before that, and for texts from before the bank's start. */
  document: PracticeDocument | null
  /**
   * Further values of the text's detail, with the keys of the services. fixedTexts.ts sets some of them, and people can
   * change others.
   */
  detail: Readonly<Record<string, unknown>>
}

/** The task of one person with a text. */
export interface Step {
  /** The services call it `textProcessId`, and for an opinion `textSignNextId`. */
  readonly id: number
  readonly kind: StepKind
  person: Person
  /** Steps with the same number begin together. Null for a single step. */
  readonly parallel: number | null
  state: 'toCome' | 'current' | 'done' | 'rejected'
  receivedAt: Date | null
  actedAt: Date | null
  comment: string
  /** Whether the person signs for somebody else. Such texts have a list of their own. */
  readonly isByAuthorisation: boolean
  /** The person who has asked a colleague for this step. Null for the usual steps. `detail` contains the question. */
  readonly askedBy: Person | null
  /** Further values of the step, with the keys of the services. */
  detail: Readonly<Record<string, unknown>>
}

/**
 * A colleague initials, a clerk checks the form, an assistant reviews, leaders sign, a clerk promulgates. Others are
 * asked for an opinion.
 */
export type StepKind = 'flash' | 'formCheck' | 'review' | 'signature' | 'promulgation' | 'opinion'

/** A request to the author for further papers. */
export interface Addition {
  readonly askedBy: Person
  readonly reason: string
  readonly askedAt: Date
  /** "2024-03-05" */
  readonly dueDay: string
  addedAt: Date | null
}

/** Creates a step that hasn't begun. `step` has the values that differ from the usual ones. */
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
