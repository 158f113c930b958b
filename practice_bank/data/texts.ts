import { addDays, differenceInDays, startOfDay, subDays } from 'date-fns'
import { inventFacts } from './documents'
import { hasRole, isHead, type Person } from './Person'
import type { PracticeText } from './PracticeText'
import { drawnPeople, personCalled } from './people'
import { isPracticePerson } from './practicePeople'
import { chance } from './random'
import { additionsAt, inventSteps, type Place } from './stepsOfTexts'

/** Invents three texts for each day since 2019, and further texts that wait for some leaders. */
export const inventTexts = (now: Date): PracticeText[] => [
  ...Array.from({ length: differenceInDays(now, new Date(2019, 0, 1)) * 3 }, (_, index) =>
    inventText(500_000 - index, subDays(now, Math.floor(index / 3)), now),
  ),
  ...waitingFor.flatMap(({ userName, count, isByAuthorisation }, group) =>
    Array.from({ length: count }, (_, index) =>
      inventText(510_000 + group * 1000 + index, subDays(now, 2 * index), now, {
        place: ['signature', 'current'],
        signer: personCalled(userName),
        isByAuthorisation,
      }),
    ),
  ),
]

/** These texts wait for a signature. Three fixed texts also wait for phuong.do, so she has 45 to sign. */
const waitingFor = [
  { userName: 'phuong.do', count: 42, isByAuthorisation: false },
  { userName: 'phuong.do', count: 12, isByAuthorisation: true },
  { userName: 'minh.hoang', count: 12, isByAuthorisation: true },
]

interface Given {
  readonly place?: Place
  readonly signer?: Person
  readonly isByAuthorisation?: boolean
}

export function inventText(
  id: number,
  day: Date,
  now: Date,
  { isByAuthorisation = false, ...given }: Given = {},
): PracticeText {
  const { below, pick } = chance('text', id)
  const signer = given.signer ?? pick(pick(heads))
  const usualPlace = pick(day > subDays(now, 90) ? presentPlaces : pastPlaces)
  const place = given.place ?? placeFor(signer, usualPlace)
  const clerk = pick(pick(clerks))
  const facts = inventFacts(chance('facts of text', id), pick(pick(authors)), signer)
  const hour = 8 + below(6)
  /** Returns the time this many hours after the text was written, but never a future one. */
  const after = (hours: number) =>
    new Date(Math.min(now.getTime(), startOfDay(day).getTime() + (hour + hours) * 3_600_000))
  const createdAt = after(0)
  const findSteps = once(() => inventSteps({ id, facts, clerk, place, after, isByAuthorisation }))
  const findAdditions = once(() => additionsAt(place, findSteps()))
  return {
    id,
    facts,
    // The steps are invented on first use, because most old texts are never opened.
    get steps() {
      return findSteps()
    },
    get additions() {
      return findAdditions()
    },
    createdAt,
    submittedAt: place === 'draft' ? null : createdAt,
    dueAt: addDays(createdAt, 3),
    publisher: clerk.unit,
    isImportant: below(6) === 0,
    sealStatus: pick([null, null, 0, 1]),
    isWithdrawn: false,
    // The third group has no texts in February, July and December.
    slaGroup: 1 + below(day.getMonth() % 5 === 1 ? 2 : 3),
    isInTime: below(100) < 84,
    document: null,
    detail: {},
  }
}

function once<Result>(make: () => Result) {
  let result: Result | undefined
  return () => (result ??= make())
}

/** The `practicePeople` are chosen as often as all others together. */
const withPracticePeople = (group: readonly Person[]) => [group, group.filter(isPracticePerson)]

const authors = withPracticePeople(drawnPeople)
const heads = withPracticePeople(drawnPeople.filter(isHead))
const clerks = withPracticePeople(drawnPeople.filter((person) => hasRole(person, 'VT')))

/** A place that is listed several times is chosen more often. */
const pastPlaces: readonly Place[] = [
  'promulgated',
  'promulgated',
  'promulgated',
  'promulgated',
  ['signature', 'rejected'],
]
/** Many texts of the last three months are still on their way. */
const presentPlaces: readonly Place[] = [
  ...pastPlaces,
  'draft',
  ['flash', 'current'],
  ['flash', 'current'],
  ['flash', 'current'],
  ['formCheck', 'current'],
  ['formCheck', 'current'],
  ['formCheck', 'rejected'],
  ['review', 'current'],
  ['review', 'current'],
  ['review', 'papersAsked'],
  ['review', 'papersAdded'],
  ['review', 'rejected'],
  ['signature', 'current'],
  ['signature', 'current'],
  ['signature', 'current'],
  ['promulgation', 'current'],
  ['promulgation', 'current'],
]

/** If `waitingFor` counts the texts that a leader has to sign, no other invented texts wait for this leader. */
function placeFor(signer: Person, place: Place): Place {
  const isCounted = waitingFor.some((each) => each.userName === signer.userName && !each.isByAuthorisation)
  // If nobody has to initial the text, "flash" would also mean that it waits for the signature.
  return isCounted && (place[0] === 'signature' || place[0] === 'flash') ? 'promulgated' : place
}
