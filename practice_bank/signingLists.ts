import type { Bank } from './Bank'
import type { Person } from './data/Person'
import { newStep, type PracticeText, type Step, type StepKind } from './data/PracticeText'
import { signTabsOf } from './data/signTabs'
import { type Stage, stageOf, textsOf } from './texts'

/** A row of a signing list. */
export interface ListedText {
  readonly text: PracticeText
  /** The step that puts the text into the list. Undefined in the lists of authors. */
  readonly step?: Step
  /** 0 to do, 1 on its way, 2 rejected, 3 to be promulgated, 4 done. */
  readonly state: number
}

/** A range such as "2024-03-05" to "2024-03-07", both days included. */
export interface Days {
  readonly fromDate: string
  readonly toDate: string
}

/**
 * Returns the rows of a list, the newest first. `listedTexts(bank, person, 1, -10)` are those that wait for the
 * person's signature. data/signTabs.ts explains tabs and states. Callers check whether the person has the tab.
 */
export function listedTexts(bank: Bank, person: Person, tab: number, state: number, days?: Days) {
  const find = lists[tab]?.[state]
  const texts = days ? between(textsOf(bank), days) : textsOf(bank)
  return texts.flatMap((text) => (text.isWithdrawn ? [] : (find?.(text, person) ?? [])))
}

/**
 * Returns the row under which a person finds a text. This is the row of the person's current step, preferably not an
 * opinion. Without such a step, it is any row, if possible in one of the person's own lists.
 */
export function rowOf(text: PracticeText, person: Person) {
  const rows = Object.entries(lists).flatMap(([tab, parts]) =>
    Object.entries(parts).flatMap(([part, find]) => {
      const row = find(text, person)
      return row ? { ...row, tab: Number(tab), part: Number(part) } : []
    }),
  )
  const present = text.steps.filter((step) => step.person === person && isPresent(step))
  const first = present.find(({ kind }) => kind !== 'opinion') ?? present[0]
  const tabs = signTabsOf(person).map(({ id }) => id)
  return (
    (first && rows.find(({ step }) => step === first)) ??
    rows.find(({ tab }) => tabs.includes(tab)) ??
    rows[0]
  )
}

/** Whether the text is at this step, or waits for this opinion. */
export const isPresent = ({ state }: Step) => state === 'current' || state === 'rejected'

/** The lists that the person may open. Somebody who was asked to sign or advise also has the list for that. */
export function tabsOf(bank: Bank, person: Person) {
  const steps = [...extendedTexts(bank)].flatMap((text) => text.steps)
  const given = steps.flatMap((step) => (step.person === person ? (tabOfFurther[step.kind] ?? []) : []))
  return signTabsOf(person, given)
}

const tabOfFurther: Readonly<Partial<Record<StepKind, number>>> = { flash: 5, signature: 1, opinion: 1 }

/**
 * Makes a step for another person who is to sign or advise. If this person doesn't have the list for such steps yet,
 * the list appears after the next sign-in.
 */
export function furtherStep(bank: Bank, text: PracticeText, step: FurtherStep) {
  extendedTexts(bank).add(text)
  const last = bank.keep('last step', () => ({ id: 90_000_000 }))
  last.id += 1
  return newStep({ ...step, id: last.id })
}

type FurtherStep = Partial<Step> & {
  readonly kind: 'flash' | 'signature' | 'opinion'
  readonly person: Person
}

const extendedTexts = (bank: Bank) => bank.keep('extended texts', () => new Set<PracticeText>())

/** Returns the texts that were written in these days. */
export function between(texts: readonly PracticeText[], { fromDate, toDate }: Days) {
  const [start, end] = [new Date(`${fromDate}T00:00`), new Date(`${toDate}T23:59:59.999`)]
  return texts.filter(({ createdAt }) => createdAt >= start && createdAt <= end)
}

type Find = (text: PracticeText, person: Person) => ListedText | undefined

const written =
  (stage: Stage, state: number): Find =>
  (text, person) =>
    text.facts.author === person && stageOf(text) === stage ? { text, state } : undefined

/** Finds texts with a step of this kind and state. `fits` decides whose step it has to be. */
const at =
  (
    kind: StepKind,
    state: Step['state'],
    fits: (step: Step, text: PracticeText, person: Person) => boolean,
  ): Find =>
  (text, person) => {
    const step = text.steps.find(
      (each) => each.kind === kind && each.state === state && fits(each, text, person),
    )
    // The next steps of a draft or a rejected text may never come.
    if (!step || (state === 'toCome' && stageOf(text) !== 'onItsWay')) return undefined
    return { text, step, state: stateNumber(step) }
  }

function stateNumber({ kind, state }: Step) {
  if (kind === 'opinion') return 0
  if (kind === 'promulgation' && state === 'current') return 3
  return { toCome: 0, current: 0, rejected: 2, done: 4 }[state]
}

type Fits = Parameters<typeof at>[2]

const own: Fits = (step, _, person) => step.person === person
const ownInPerson: Fits = (step, _, person) => step.person === person && !step.isByAuthorisation
const byAuthorisation: Fits = (step, _, person) => step.person === person && step.isByAuthorisation
const ofLeader: Fits = (step, _, person) => person.leaderIds.includes(step.person.id)

/** Whether the assistant has asked for missing papers, and whether they have come. */
const papers = ({ additions }: PracticeText) => {
  const last = additions.at(-1)
  if (!last) return 'none'
  return last.addedAt ? 'added' : 'asked'
}
const reviews =
  (wanted: ReturnType<typeof papers>): Fits =>
  (step, text, person) =>
    step.person === person && papers(text) === wanted
const reviewsFor =
  (wanted: ReturnType<typeof papers>): Fits =>
  (_, text, person) =>
    papers(text) === wanted && [person.id, ...person.leaderIds].includes(text.facts.signer.id)

/** For each tab and state, the function that finds the row of a text. */
const lists: Readonly<Record<number, Readonly<Record<number, Find>>>> = {
  // Texts that the person has written.
  0: {
    0: written('draft', 0),
    1: written('onItsWay', 1),
    2: written('rejected', 2),
    3: written('signed', 3),
    4: written('promulgated', 4),
  },
  // Texts that a leader signs or gives an opinion on.
  1: {
    [-10]: at('signature', 'current', ownInPerson),
    [-40]: at('signature', 'done', own),
    [-20]: at('signature', 'rejected', own),
    [-70]: at('opinion', 'current', own),
    [-80]: at('opinion', 'done', own),
    [-99]: at('signature', 'toCome', own),
  },
  2: { 0: at('promulgation', 'current', own), 4: at('promulgation', 'done', own) },
  // Texts that an assistant reviews, and texts that the assistant's leaders sign.
  3: {
    10: at('review', 'current', reviews('none')),
    91: at('review', 'current', reviews('asked')),
    92: at('review', 'current', reviews('added')),
    20: at('review', 'rejected', own),
    40: at('review', 'done', own),
    93: at('signature', 'current', ofLeader),
    94: at('signature', 'done', ofLeader),
    95: at('signature', 'rejected', ofLeader),
    [-99]: at('review', 'toCome', own),
  },
  4: {
    0: at('formCheck', 'current', own),
    4: at('formCheck', 'done', own),
    2: at('formCheck', 'rejected', own),
  },
  // Texts to initial. The tab doesn't show those that are done (4), but `rowOf` has to find them.
  5: { 0: at('flash', 'current', own), 4: at('flash', 'done', own) },
  // Texts that a leader's assistants have to review.
  6: { 10: at('review', 'current', reviewsFor('none')), 91: at('review', 'current', reviewsFor('asked')) },
  7: { [-10]: at('signature', 'current', byAuthorisation) },
}
