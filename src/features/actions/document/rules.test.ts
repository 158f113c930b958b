import { expect, test } from 'vitest'
import { UserInfo } from '../../../models/UserInfo'
import { DocumentDetail } from '../../../services/documents/DocumentDetail'
import * as rules from './rules'

const { isSecurityDocument: _, ...possible } = rules
const answer = { creatorIdVof2: 7, isArrive: 0, sendDestination: 1, responseToCode: '12/CV' }
const [received, toComment, skipped, followed] = [1, 2, 6, 7]

test.each([
  ['another person’s, received', received, {}, [], 'canTransfer canSkip'],
  [
    'an own one, received: the menu has the task too',
    received,
    { creatorIdVof2: 7 },
    [],
    'canTransfer canDelete canSkip canAssignTask',
  ],
  ['skipped', skipped, {}, [], 'canTransfer canTakeBack'],
  ['an own one that was a text', skipped, { creatorIdVof2: 7, textId: 3 }, [], 'canTransfer canTakeBack'],
  ['an assistant gives tasks', undefined, {}, ['TL'], 'canTransfer canAssignTask'],
  ['a clerk doesn’t', undefined, {}, ['VT'], 'canTransfer'],
  ['secret, another person’s', received, { stypeId: 2 }, ['TL'], 'canSkip canAssignTask'],
  ['secret, for a clerk', received, { stypeId: 2 }, ['VT'], 'canTransfer canSkip'],
  ['secret, an own one', undefined, { stypeId: 2, creatorIdVof2: 7, textId: 3 }, [], 'canTransfer'],
  ['not to be passed on', undefined, { isTransfer: false }, [], ''],
  ['an answer for A05', toComment, answer, [], 'canSendToA05 canTransferToo canDelete canAssignTask'],
  ['the same elsewhere', undefined, answer, [], 'canTransfer canDelete'],
  ['an answer to nothing', toComment, { ...answer, responseToCode: '  ' }, [], 'canTransfer canDelete'],
  ['for A05 alone', toComment, { ...answer, isTransfer: false, textId: 3 }, [], 'canSendToA05'],
  ['to be marked', followed, { permissionImportant: true }, [], 'canTransfer canMark'],
  ['not to be marked', followed, { permissionImportant: false }, [], 'canTransfer'],
])('%s', (_, documentTypeId, detail, roles, expected) => {
  const document = {
    detail: new DocumentDetail(detail),
    documentTypeId,
    user: UserInfo.fromJson({ employeeId: 7, userRoles: roles.map((code) => ({ sysRole: { code } })) }),
    isMoved: false,
  }
  const names = Object.entries(possible).flatMap(([name, rule]) => (rule(document) ? name : []))
  expect(names.join(' ')).toBe(expected)
})
