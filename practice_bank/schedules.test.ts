import { addWeeks } from 'date-fns'
import { expect, test, vi } from 'vitest'
import { refusalOf } from '../src/network/refusalOf'
import { MeetingRepository } from '../src/services/meetings/MeetingRepository'
import { VacationRepository } from '../src/services/schedules/VacationRepository'
import type { VacationWorkRequest } from '../src/services/schedules/VacationWork'
import { startTestBank } from './testBank'

vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-05T09:00') })
const bank = startTestBank()
const monday = new Date('2024-03-04T00:00')
const nextMonday = addWeeks(monday, 1)

const request: VacationWorkRequest = {
  startDate: '2024-03-12',
  endDate: '2024-03-13',
  content: 'A',
  employeeId: 1016,
  location: 'B',
  calendarVacationWorkId: null,
  startTime: '08:00',
  endTime: '12:00',
}

const outcomeOf = (call: Promise<unknown>) =>
  call.then(
    () => 'done',
    (error) => refusalOf(error)?.message,
  )

const idsIn = async (week: Date, keyword = '') =>
  (await new VacationRepository().search(week, keyword)).map((entry) => entry.calendarVacationWorkId)

test('a week contains all entries that overlap with it, even if they fill several pages', async () => {
  await bank.signIn('mai.duong')
  const weeks = [0, 1, 2, 3].map((weeks) => idsIn(addWeeks(monday, weeks)))
  const [thisWeek, ...others] = await Promise.all(weeks)
  expect(thisWeek).toEqual([32, 34, 35, 36])
  expect(others.map((ids) => ids?.length)).toEqual([3, 0, 23])
  for (const keyword of ['hung.di', 'Đinh Q', 'can tho'])
    expect(await idsIn(nextMonday, keyword)).toContain(32)
  expect(await idsIn(nextMonday, 'hung.dinh')).not.toContain(33)
  expect((await new VacationRepository().count(nextMonday)).total).toBe(3)
})

test('only those who keep the schedule can add, change and delete entries, until an entry begins', async () => {
  const vacations = new VacationRepository()
  await bank.signIn('mai.duong')
  expect(await outcomeOf(vacations.save(request))).toMatch(/không được thay đổi/)
  await bank.signIn('tam.ly')
  await vacations.save(request)
  const found = async () => (await vacations.search(nextMonday, 'chau.cong'))[0]
  const saved = await found()
  expect(saved).toMatchObject({ isCreate: true, isUpdate: false, creator: { username: 'tam.ly' } })
  const id = saved?.calendarVacationWorkId ?? 0
  await vacations.save({ ...request, calendarVacationWorkId: id, startTime: '13:30' })
  expect(await found()).toMatchObject({ isUpdate: true, startDate: new Date('2024-03-12T13:30') })
  await vacations.delete(id, 'trùng')
  expect(await found()).toBeUndefined()
  expect(await outcomeOf(vacations.delete(34, 'trùng'))).toMatch(/đã bắt đầu/)

  const refusedWith = (changes: Partial<VacationWorkRequest>) =>
    outcomeOf(vacations.save({ ...request, ...changes }))
  expect(await refusedWith({ endDate: '2024-03-11' })).toMatch(/phải sau/)
  expect(await refusedWith({ employeeId: 1 })).toMatch(/Không tìm thấy/)
  expect(await refusedWith({ location: ' ' })).toMatch(/Chưa nhập/)
  expect(await refusedWith({ content: 'a'.repeat(501) })).toMatch(/500/)
})

test('a new direction appears in its week at once', async () => {
  const vacations = new VacationRepository()
  await bank.signIn('tam.ly')
  expect(await outcomeOf(vacations.comment(monday, 'ok'))).toMatch(/không được chỉ đạo/)
  await bank.signIn('mai.duong')
  await vacations.comment(monday, 'ok')
  expect(await vacations.listComments(monday)).toHaveLength(3)
  expect(await vacations.listComments(nextMonday)).toEqual([])
})

test("people see their own unit's leaders, and the bank's leaders only with the right role", async () => {
  const meetings = new MeetingRepository()
  const namesOf = async (type: 1 | 2) => (await meetings.getManagers(type)).map(({ username }) => username)
  const weekOf = (id: number) => meetings.getManagerMeetings([id], monday, new Date('2024-03-10'))
  await bank.signIn('anna.b')
  expect(await namesOf(1)).toEqual(['tung.mac', 'hung.dinh'])
  expect(await outcomeOf(namesOf(2))).toMatch(/không có quyền/)
  expect(await outcomeOf(weekOf(1007))).toMatch(/không có quyền/)
  const [first, second, third] = (await weekOf(1005)).filter(({ id }) => id < 100)
  expect(first?.startTime).toBe(second?.startTime)
  expect(third).toMatchObject({ meetingResource: null, otherRooms: expect.stringMatching(/./) })

  await bank.signIn('hung.dinh')
  expect(await namesOf(2)).toHaveLength(50)
  expect(await weekOf(50001)).toEqual([])
})
