import { subDays } from 'date-fns'
import { containsText } from '../../src/models/diacritics'
import type { Bank } from '../Bank'
import { type Call, type Calls, Refusal } from '../Call'
import { type CouncilRecord, inventCouncilRecords } from '../data/councilRecords'
import type { Person } from '../data/Person'
import { dayOf, timeOf } from '../dates'
import { pageOf } from '../paging'
import { userRecord } from '../records'

/** The records of the council's meetings. Only people who are named in a record can see it. */
export const councilCalls: Calls = {
  'calendar/v1.0/administrative-council/find-meeting-record': ({
    bank,
    person,
    query,
    body,
  }: Call<Question>) => {
    const found = recordsOf(bank).filter(
      (record) =>
        mayRead(person, record) &&
        [codeOf(record), record.name].some((text) => containsText(text, body.keyword.trim())) &&
        dayOf(record.day) >= body.fromDate &&
        dayOf(record.day) <= body.toDate,
    )
    return pageOf(found, query, (record) => ({
      // The id is a string here, but a number in the detail.
      id: `${record.id}`,
      name: record.name,
      code: codeOf(record),
      committee: record.committee.name,
      meetingDate: timeOf(record.day),
      fname: record.chair.fullName,
      uname: record.chair.userName,
    }))
  },

  'calendar/v1.0/administrative-council/detail-meeting-record-info': ({
    bank,
    person,
    body,
  }: Call<number>) => {
    const record = findReadableRecord(bank, person, body)
    const { id, name, content, committee, day, chair, secretaries, participants, relatedPeople } = record
    return {
      ...{ id, name, content, code: codeOf(record) },
      committeeCouncilId: committee.id,
      committeeCouncil: { ...committee, code: `UB${committee.id}` },
      emceeId: chair.id,
      emcee: userRecord(chair),
      meetingDate: timeOf(day),
      createDate: timeOf(subDays(day, 3)),
      secretaries: secretaries.map(userRecord),
      participants: participants.map(userRecord),
      relatedPeoples: relatedPeople.map(userRecord),
    }
  },

  'calendar/v1.0/administrative-council/detail-meeting-record-file': ({ bank, person, body }: Call<number>) =>
    findReadableRecord(bank, person, body).files.map(({ id, name, size }) => ({
      id,
      meetingRecordId: body,
      name: `${id}.bin`,
      nameOrigin: name,
      filePath: `/record/${body}/${id}`,
      storage: 'council',
      fileSize: size,
    })),
}

interface Question {
  readonly keyword: string
  readonly fromDate: string
  readonly toDate: string
}

const recordsOf = (bank: Bank) => bank.keep('council records', () => inventCouncilRecords(bank.now()))

const codeOf = ({ id }: CouncilRecord) => `HSH-${id}`

function findReadableRecord(bank: Bank, person: Person, id: number) {
  const record = recordsOf(bank).find((each) => each.id === id)
  if (!record || !mayRead(person, record)) {
    throw new Refusal('403', 'Đồng chí không có quyền xem hồ sơ họp này')
  }
  return record
}

const mayRead = (person: Person, { chair, secretaries, participants, relatedPeople }: CouncilRecord) =>
  [chair, ...secretaries, ...participants, ...relatedPeople].includes(person)
