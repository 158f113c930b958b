import { beforeEach, expect, test, vi } from 'vitest'
import { memoryStorage } from '../../../platform/memoryStorage'
import { Prefs } from '../../../platform/Prefs'
import { StaffContact } from '../../../services/people/StaffContact'
import { advisorId, saveAdvisors, savedAdvisors } from './savedAdvisors'

const person = (id: number) => new StaffContact({ staffId: id, employeeId: id, fullName: 'Lê Hà' })
const idsFor = (account: string) => savedAdvisors(account).map(advisorId)

beforeEach(() => void vi.stubGlobal('localStorage', memoryStorage()))

test('each account finds the last three advisors that it has asked', () => {
  saveAdvisors('an', [1, 2, 3, 4].map(person))
  saveAdvisors('An', [person(9)])
  expect([idsFor('an'), idsFor('An'), idsFor('bình')]).toEqual([[1, 2, 3], [9], []])
  saveAdvisors('an', [person(2)])
  expect(idsFor('an')).toEqual([2, 1, 3])
})

test('only what the form shows is stored on the device', () => {
  saveAdvisors('an', [person(1).with({ birthDay: '05/03/1990', mobile: '0540001001' })])
  expect(Prefs.getString('dataUserGiveOpinionSign')).not.toMatch(/1990|0540001001/)
  expect(savedAdvisors('an')).toEqual([person(1)])
})

test('a damaged list counts as empty, and can be saved again', () => {
  for (const damaged of ['{', '[{"accountName":7}]', '{}']) {
    Prefs.setString('dataUserGiveOpinionSign', damaged)
    expect(idsFor('an')).toEqual([])
    saveAdvisors('an', [person(1)])
    expect(idsFor('an')).toEqual([1])
  }
})

test('an advisor without an employee number is known by the number in the directory', () => {
  expect(advisorId(person(7).with({ employeeId: 0 }))).toBe(7)
})
