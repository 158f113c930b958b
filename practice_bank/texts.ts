import type { Bank } from './Bank'
import { Refusal } from './Call'
import { abbreviationOf, type PracticeDocument } from './data/documents'
import { fixedTexts } from './data/fixedTexts'
import type { Person } from './data/Person'
import type { PracticeText, Step, StepKind } from './data/PracticeText'
import { inventTexts } from './data/texts'
import { deliver, documentsOf } from './mailboxes'

// All texts: documents on their way to a signature. A text has `steps`, each with its person. The steps decide
// everything else: in whose lists the text is, what the home page counts, who may read it.
//
//   findReadableText(bank, person, id)                   in rights.ts: every call about a text begins with it
//   takeTurn(bank, text, person, { comment })            signs, reviews or checks the form; the next step begins
//   takeTurn(bank, text, person, { isRejected: true })   returns the text to its author
//   takeTurn(bank, text, person, { kind: 'opinion' })    answers a question; the text stays at its step
//   restoreText(bank, text)                              sends a rejected text again
//   promulgate(bank, text, person, { receivers })        makes the text a document, which these people receive
//   startSigning(bank, person, texts)                    in signingJobs.ts: signs many texts in the background
//   listedTexts(bank, person, tab, state)                in signingLists.ts: returns the texts of a list
//
// Calls can also add steps, or give them to somebody else: `text.steps.splice(…, furtherStep(bank, text, { … }))` with
// the function from signingLists.ts, and `step.person = …`. Texts with fixed ids are in data/fixedTexts.ts.

/** The newest first. */
export const textsOf = (bank: Bank): readonly PracticeText[] =>
  bank.keep('texts', () =>
    [...fixedTexts(bank.now()), ...inventTexts(bank.now())].sort(
      (a, b) => Number(b.createdAt) - Number(a.createdAt),
    ),
  )

/** How far a text has come, as its author sees it. */
export type Stage = 'draft' | 'onItsWay' | 'rejected' | 'signed' | 'promulgated'

export function stageOf({ submittedAt, steps }: PracticeText): Stage {
  if (!submittedAt) return 'draft'
  const way = steps.filter(isOnWay)
  if (way.some(({ state }) => state === 'rejected')) return 'rejected'
  if (way.every(({ state }) => state === 'done')) return 'promulgated'
  return way.every(({ kind, state }) => state === 'done' || kind === 'promulgation') ? 'signed' : 'onItsWay'
}

interface Turn {
  /** Needed for an opinion and a promulgation. Any other step is found without a `kind`. */
  readonly kind?: StepKind
  readonly isRejected?: boolean
  readonly comment?: string
  /** Stored with the step, with the keys of the services: `{ files }`. */
  readonly detail?: Readonly<Record<string, unknown>>
}

/**
 * Finishes the person's current step. If it isn't their turn, this refuses with "4001": somebody else was faster, or
 * the text has changed.
 */
export function takeTurn(bank: Bank, text: PracticeText, person: Person, turn: Turn = {}) {
  const { isRejected = false, comment = '', detail = {} } = turn
  const step = turnOf(text, person, turn.kind)
  if (!step) throw new Refusal('4001', 'Văn bản đã được xử lý hoặc chưa đến lượt đồng chí')
  Object.assign(step, {
    state: isRejected ? 'rejected' : 'done',
    actedAt: bank.now(),
    comment,
    detail: { ...step.detail, ...detail },
  })
  if (isRejected) stopOthers(text)
  else moveOn(bank, text)
  return step
}

/**
 * The step at which the person has to act now. A promulgation is only found by its `kind`, so that nobody promulgates a
 * text by signing it.
 */
export const turnOf = ({ steps, submittedAt }: PracticeText, person: Person, kind?: StepKind) =>
  steps.find(
    (step) =>
      submittedAt &&
      step.person === person &&
      step.state === 'current' &&
      (kind ? step.kind === kind : isOnWay(step) && step.kind !== 'promulgation'),
  )

/** The current review for a leader. The leader and all their assistants may work on it. */
export const reviewFor = ({ steps, facts }: PracticeText, { id, leaderIds }: Person) =>
  [id, ...leaderIds].includes(facts.signer.id)
    ? steps.find(({ kind, state }) => kind === 'review' && state === 'current')
    : undefined

/** Sends a rejected text again. The text returns to the person who rejected it. */
export function restoreText(bank: Bank, text: PracticeText) {
  for (const step of text.steps) if (step.state === 'rejected') begin(bank, step)
}

/** Makes a signed text a document. By default, everybody who has worked on the text receives the document. */
export function promulgate(
  bank: Bank,
  text: PracticeText,
  person: Person,
  { receivers, comment, ...values }: Promulgation = {},
) {
  takeTurn(bank, text, person, { kind: 'promulgation' })
  const id = 1 + Math.max(...documentsOf(bank).map((document) => document.id))
  const code = `${id % 4000}/${abbreviationOf(text.facts)}`
  const document = { ...text.facts, id, code, signedAt: bank.now(), text, ...values }
  text.document = document
  const workers = [text.facts.author, ...text.steps.map((step) => step.person)]
  for (const to of new Set(receivers ?? workers)) deliver(bank, document, { to, from: person, comment })
  return document
}

interface Promulgation extends Partial<PracticeDocument> {
  readonly receivers?: readonly Person[]
  /** Sent to the receivers together with the document. */
  readonly comment?: string
}

/** Begins the next step if all current ones are done, together with the steps that are parallel to it. */
function moveOn(bank: Bank, { steps }: PracticeText) {
  const way = steps.filter(isOnWay)
  if (way.some(({ state }) => state === 'current')) return
  const waiting = way.filter(({ state }) => state === 'toCome')
  const [next] = waiting
  for (const step of waiting) {
    if (step === next || (step.parallel !== null && step.parallel === next?.parallel)) begin(bank, step)
  }
}

function begin(bank: Bank, step: Step) {
  Object.assign(step, { state: 'current', receivedAt: bank.now(), actedAt: null })
}

function stopOthers({ steps }: PracticeText) {
  for (const step of steps) if (step.state === 'current' && isOnWay(step)) step.state = 'toCome'
}

/** Whether the text has to wait for this step. Opinions don't hold it up. */
const isOnWay = ({ kind }: Step) => kind !== 'opinion'
