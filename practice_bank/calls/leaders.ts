import { type Call, type Calls, Refusal } from '../Call'
import { hasRole, isHead, type Person } from '../data/Person'
import { people } from '../data/people'
import { findUnit, isWithin, type Unit } from '../data/units'
import { dayOf } from '../dates'
import { pageOf } from '../paging'
import { userRecord } from '../records'
import { meetingRecord, meetingsOf } from './meetings'
import { seesBankLeaders } from './parameters'

/** The leaders whose meetings people may look up. */
export const leaderCalls: Calls = {
  'meeting/v1.0/manager/list-manager': ({ person, body }: Call<{ type: 1 | 2 }>) => {
    if (body.type === 1) return leadersOf(person.unit).map(userRecord)
    if (!seesBankLeaders(person)) throw notAllowed()
    return bankLeaders.map(userRecord)
  },

  'meeting/v1.0/manager/list-meeting': ({ bank, person, query, body }: Call<WeekOfLeaders>) => {
    const { userIds, fromDate, toDate } = body
    const known = [...leadersOf(person.unit), ...(seesBankLeaders(person) ? bankLeaders : [])]
    const asked = known.filter(({ id }) => userIds.includes(id))
    if (asked.length === 0) throw notAllowed()
    const meetings = meetingsOf(bank)
      .filter(({ status, start }) => status !== 400 && dayOf(start) >= fromDate && dayOf(start) <= toDate)
      .filter(({ president, participants }) =>
        asked.some((leader) => leader === president || participants.includes(leader)),
      )
      .sort((a, b) => Number(a.start) - Number(b.start))
    return pageOf(meetings, query, meetingRecord)
  },
}

interface WeekOfLeaders {
  readonly userIds: readonly number[]
  /** Both days are included. */
  readonly fromDate: string
  readonly toDate: string
}

const notAllowed = () => new Refusal('403', 'Bạn không có quyền xem lịch của lãnh đạo này')

/** Returns the heads of the unit and of all units above it. */
const leadersOf = (unit: Unit | undefined): readonly Person[] =>
  unit
    ? [
        ...people.filter((person) => person.unit === unit && isHead(person)).slice(0, 1),
        ...leadersOf(unit.parent),
      ]
    : []

const wholeBank = findUnit(23)
const bankLeaders = people.filter(
  (person) => hasRole(person, 'LDDV') && wholeBank !== undefined && isWithin(person.unit, wholeBank.path),
)
