import { expect, test } from 'vitest'
import { Meeting } from '../src/services/meetings/Meeting'
import { Bank } from './Bank'
import type { Call } from './Call'
import { deviceCalls, devicesOf } from './calls/device'
import { meetingRecord, meetingsOf } from './calls/meetings'
import { personCalled } from './data/people'
import { findNamedFile, isSameFile, noteFiles } from './files'
import type { BankKeys } from './keys'

const bank = new Bank({} as BankKeys, 0)
const person = personCalled('anna.b')

test.each([
  ['a document', { name: 'a.pdf', path: '/1', attachId: 7 }, { attachId: 7 }],
  ['a mission', { fileName: 'a.pdf', filePath: '/1', fileAttachmentId: 7 }, {}],
  ['a meeting record', { nameOrigin: 'a.pdf', name: '17.pdf', filePath: '/1', meetingRecordId: 7 }, {}],
])('a file of %s can only be opened by the person to whom it was named', (_, file, numbers) => {
  const bank = new Bank({} as BankKeys, 0)
  noteFiles(bank, person, { files: [file] })
  const asked = isSameFile({ group: '', name: 'a.pdf', path: '/1', passSecure: null, ...numbers })
  expect(findNamedFile(bank, person, asked)).toMatchObject({ name: 'a.pdf', path: '/1', group: 'files' })
  expect(() => findNamedFile(bank, personCalled('thuy.vu'), asked)).toThrow()
})

test('a device that registers again replaces its old registration', () => {
  const register = deviceCalls['notification/v1.0/update-user-device']
  for (const [deviceId, deviceFcm] of [
    ['a', '1'],
    ['b', '2'],
    ['a', '3'],
  ]) {
    register?.({ bank, person, body: { deviceId, deviceFcm } } as unknown as Call<never>)
  }
  expect([...devicesOf(bank, person).values()]).toMatchObject([{ deviceFcm: '3' }, { deviceFcm: '2' }])
})

test('the application can read a meeting of the practice bank', () => {
  const [meeting] = meetingsOf(bank)
  const { id, president, participants, meetingResource } = Meeting.fromJson(meeting && meetingRecord(meeting))
  expect([id, president?.employeeId, meetingResource?.meetingResourceId]).toEqual([
    meeting?.id,
    meeting?.president.id,
    meeting?.room?.id,
  ])
  expect(participants?.map(({ staffId }) => staffId)).toEqual(meeting?.participants.map(({ id }) => id))
})
