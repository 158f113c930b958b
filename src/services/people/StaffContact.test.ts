import { expect, test } from 'vitest'
import { UserInfo } from '../../models/UserInfo'
import { StaffContact } from './StaffContact'

test('an empty record has a text for its missing date', () => {
  const contact = StaffContact.fromJson({ timeSaveInLocal: '' })
  expect(contact).toEqual(new StaffContact())
  expect(contact.toJson()).toMatchObject({ staffId: 0, employeeId: null, sex: 0, timeSaveInLocal: '' })
  expect(Object.keys(contact.toJson())).toHaveLength(20)
})

test.each([
  [new Date(2024, 2, 5, 14, 7, 9), '2024-03-05 02:07:09', 2],
  [new Date(2024, 2, 5, 12, 0, 0), '2024-03-05 12:00:00', 0],
])('%s is written with a 12-hour clock', (picked, text, hour) => {
  const json = new StaffContact({ timeSaveInLocal: picked }).toJson()
  expect(json.timeSaveInLocal).toBe(text)
  const read = StaffContact.fromJson(json).timeSaveInLocal as Date
  expect(read.getHours()).toBe(hour)
})

test('an invalid date is refused, with the name of its key', () => {
  expect(() => StaffContact.fromJson({ timeSaveInLocal: 'today' })).toThrow('StaffContact.timeSaveInLocal')
})

test('a user becomes a contact with one number for both ids', () => {
  const user = new UserInfo({ employeeId: 25, username: 'anna.b', mobilePhone: '0540001001' })
  expect(StaffContact.fromUserInfo(user)).toMatchObject({
    staffId: 25,
    employeeId: 25,
    loginName: 'anna.b',
    mobile: '0540001001',
    sex: 1,
  })
})
