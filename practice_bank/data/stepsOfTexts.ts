import { addDays } from 'date-fns'
import { dayOf } from '../dates'
import type { DocumentFacts } from './documents'
import { hasRole, isHead, type Person } from './Person'
import { type Addition, newStep, type Step, type StepKind } from './PracticeText'
import { drawnPeople } from './people'
import { isPracticePerson } from './practicePeople'
import { chance } from './random'

/** How far a text has come: its current step, and what has happened there. */
export type Place =
  | 'draft'
  | 'promulgated'
  | readonly [at: StepKind, how: 'current' | 'rejected' | 'papersAsked' | 'papersAdded']

interface Way {
  readonly id: number
  readonly facts: DocumentFacts
  readonly clerk: Person
  readonly place: Place
  readonly isByAuthorisation: boolean
  /** Returns the time this many hours after the text was written. */
  after(hours: number): Date
}

/** Invents the steps of a text, and what people have done up to its `place`. */
export function inventSteps({ id, facts, clerk, place, isByAuthorisation, after }: Way): Step[] {
  const way = wayOf(id, facts, clerk)
  const current = indexOf(place, way)
  const steps = way.map(({ kind, person }, index) => {
    const isActed = index < current || (index === current && place[1] === 'rejected')
    return newStep({
      id: id * 10 + index,
      kind,
      person,
      isByAuthorisation: isByAuthorisation && person === facts.signer,
      state: index > current ? 'toCome' : index < current ? 'done' : isActed ? 'rejected' : 'current',
      receivedAt: index > current ? null : after(index * 5),
      actedAt: isActed ? after(index * 5 + 3) : null,
      comment: isActed ? chance('comment', id, index).pick(comments) : '',
    })
  })
  return [...steps, ...opinionsOn(id, steps[current])]
}

/** Not every text has all steps: a leader may have no assistant. */
function wayOf(id: number, { author, signer }: DocumentFacts, clerk: Person) {
  const { below, pick } = chance('way of text', id)
  const colleague = pick(pick(colleagues))
  const head = unitHeads.get(author.unit)
  const steps: readonly (readonly [StepKind, Person | undefined])[] = [
    ['flash', below(3) > 0 && colleague !== author ? colleague : undefined],
    ['signature', head !== author && head !== signer ? head : undefined],
    ['formCheck', clerk],
    ['review', drawnPeople.find(({ leaderIds }) => leaderIds.includes(signer.id))],
    ['signature', signer],
    ['promulgation', clerk],
  ]
  return steps.flatMap(([kind, person]) => (person ? { kind, person } : []))
}

function indexOf(place: Place, way: readonly { readonly kind: StepKind }[]) {
  if (place === 'draft') return -1
  if (place === 'promulgated') return way.length
  const last = (kind: StepKind) => way.findLastIndex((step) => step.kind === kind)
  // If the text has no step of this kind, it waits for its signer.
  return last(place[0]) < 0 ? last('signature') : last(place[0])
}

/** Some of the people whose turn it is have asked a leader for an opinion. */
function opinionsOn(id: number, current?: Step): Step[] {
  const { below, pick } = chance('opinion', id)
  const person = pick(heads)
  if (below(6) > 0 || current?.state !== 'current' || current.person === person) return []
  const isGiven = below(2) === 0
  return [
    newStep({
      id: id * 10 + 9,
      kind: 'opinion',
      person,
      state: isGiven ? 'done' : 'current',
      receivedAt: current.receivedAt,
      actedAt: isGiven ? current.receivedAt : null,
      comment: isGiven ? pick(comments) : '',
      askedBy: current.person,
    }),
  ]
}

/** The requests of an assistant for missing papers. */
export function additionsAt(place: Place, steps: readonly Step[]): Addition[] {
  const review = steps.find(({ kind, state }) => kind === 'review' && state === 'current')
  if (!review?.receivedAt || (place[1] !== 'papersAsked' && place[1] !== 'papersAdded')) return []
  return [
    {
      askedBy: review.person,
      reason: 'Đề nghị bổ sung tờ trình của đơn vị và dự toán chi tiết.',
      askedAt: review.receivedAt,
      dueDay: dayOf(addDays(review.receivedAt, 10)),
      addedAt: place[1] === 'papersAdded' ? review.receivedAt : null,
    },
  ]
}

const staff = drawnPeople.filter((person) => hasRole(person, 'NV'))
/** The `practicePeople` get as many tasks as all others together. */
const colleagues = [staff, staff.filter(isPracticePerson)]
const heads = drawnPeople.filter((person) => isHead(person) && isPracticePerson(person))
const unitHeads = new Map(
  drawnPeople.filter((person) => hasRole(person, 'TTDV')).map((person) => [person.unit, person]),
)

const comments = [
  '',
  'Đồng ý.',
  'Kính trình Lãnh đạo xem xét, phê duyệt.',
  'Hồ sơ đầy đủ, số liệu khớp với báo cáo của Khối Tài chính Kế toán.',
]
