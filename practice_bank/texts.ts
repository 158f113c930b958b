import type { Bank } from './Bank'
import { Refusal } from './Call'
import { abbreviationOf, type PracticeDocument } from './data/documents'
import { fixedTexts } from './data/fixedTexts'
import type { Person } from './data/Person'
import type { PracticeText, Step, StepKind } from './data/PracticeText'
import { inventTexts } from './data/texts'
import { deliver, documentsOf } from './mailboxes'

// The one store of texts, which are documents on their way to a signature. A text has a way: `steps`, each with
// its person. From them follows everything else: in whose lists it lies, what home counts, who may read it.
//
//   findReadableText(bank, person, id)                   in rights.ts: each call about a text begins with it
//   takeTurn(bank, text, person, { comment })            signs, reviews, checks the form; the text moves on
//   takeTurn(bank, text, person, { isRejected: true })   back to its author
//   takeTurn(bank, text, person, { kind: 'opinion' })    answers who asked; the text stays where it is
//   restoreText(bank, text)                              on its way again
//   promulgate(bank, text, person, { receivers })        it becomes a document, which these people receive
//   startSigning(bank, person, texts)                    in signingJobs.ts: many, in the background
//   listedTexts(bank, person, tab, state)                in signingLists.ts: what lies in a list
//
// People may also be put on the way, or changed there: `text.steps.splice(…, furtherStep(bank, text, { … }))` from
// signingLists.ts, `step.person = …`.
// Texts with fixed numbers stand in data/fixedTexts.ts.

/** The newest first. */
export const textsOf = (bank: Bank): readonly PracticeText[] =>
  bank.keep('texts', () =>
    [...fixedTexts(bank.now()), ...inventTexts(bank.now())].sort(
      (a, b) => Number(b.createdAt) - Number(a.createdAt),
    ),
  )

/** Where a text stands, as its author sees it. */
export type Stage = 'draft' | 'onItsWay' | 'rejected' | 'signed' | 'promulgated'

export function stageOf({ submittedAt, steps }: PracticeText): Stage {
  if (!submittedAt) return 'draft'
  const way = steps.filter(isOnWay)
  if (way.some(({ state }) => state === 'rejected')) return 'rejected'
  if (way.every(({ state }) => state === 'done')) return 'promulgated'
  return way.every(({ kind, state }) => state === 'done' || kind === 'promulgation') ? 'signed' : 'onItsWay'
}

interface Turn {
  /** For an opinion and a promulgation; any other step finds itself. */
  readonly kind?: StepKind
  readonly isRejected?: boolean
  readonly comment?: string
  /** Kept with the step, in the keys of the wire: `{ files }`. */
  readonly detail?: Readonly<Record<string, unknown>>
}

/** Refused with "4001" when it isn't the person's turn: somebody else was faster, or the text has changed. */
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

/** What the person has to do with the text now. Nobody promulgates it by signing. */
export const turnOf = ({ steps, submittedAt }: PracticeText, person: Person, kind?: StepKind) =>
  steps.find(
    (step) =>
      submittedAt &&
      step.person === person &&
      step.state === 'current' &&
      (kind ? step.kind === kind : isOnWay(step) && step.kind !== 'promulgation'),
  )

/** What is reviewed now for this leader, whose other assistants may help with it. */
export const reviewFor = ({ steps, facts }: PracticeText, { id, leaderIds }: Person) =>
  [id, ...leaderIds].includes(facts.signer.id)
    ? steps.find(({ kind, state }) => kind === 'review' && state === 'current')
    : undefined

/** Its author sends a rejected text once more: it comes back to who rejected it. */
export function restoreText(bank: Bank, text: PracticeText) {
  for (const step of text.steps) if (step.state === 'rejected') begin(bank, step)
}

/** Everybody who has worked on it gets the document, unless other receivers are named. */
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
  /** What the receivers read with it. */
  readonly comment?: string
}

/** The next step begins when the present ones are done, and with it those that come together with it. */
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

/** An opinion holds nobody up. */
const isOnWay = ({ kind }: Step) => kind !== 'opinion'
