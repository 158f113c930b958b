import { expect, test } from 'vitest'
import { UserInfo } from '../../../models/UserInfo'
import { DocumentDetail } from '../../../services/documents/DocumentDetail'
import * as rules from './rules'

const { isSecurityDocument: _, ...possible } = rules
const answer = { creatorIdVof2: 7, isArrive: 0, sendDestination: 1, responseToCode: '12/CV' }
const [received, toComment, skipped, followed] = [1, 2, 6, 7]

test.each([
  ['received, created by somebody else', received, {}, [], 'canTransfer canSkip'],
  [
    'received, own: the menu also has the task',
    received,
    { creatorIdVof2: 7 },
    [],
    'canTransfer canDelete canSkip canAssignTask',
  ],
  ['skipped', skipped, {}, [], 'canTransfer canTakeBack'],
  ['skipped, own, was a text', skipped, { creatorIdVof2: 7, textId: 3 }, [], 'canTransfer canTakeBack'],
  ['an assistant may create tasks', undefined, {}, ['TL'], 'canTransfer canAssignTask'],
  ['a clerk may not create tasks', undefined, {}, ['VT'], 'canTransfer'],
  ['secret, created by somebody else', received, { stypeId: 2 }, ['TL'], 'canSkip canAssignTask'],
  ['secret, for a clerk', received, { stypeId: 2 }, ['VT'], 'canTransfer canSkip'],
  ['secret, own', undefined, { stypeId: 2, creatorIdVof2: 7, textId: 3 }, [], 'canTransfer'],
  ['must not be transferred', undefined, { isTransfer: false }, [], ''],
  ['an own answer, for A05', toComment, answer, [], 'canSendToA05 canTransferToo canDelete canAssignTask'],
  ['the same answer in another tab', undefined, answer, [], 'canTransfer canDelete'],
  ['an answer to no letter', toComment, { ...answer, responseToCode: '  ' }, [], 'canTransfer canDelete'],
  ['only for A05', toComment, { ...answer, isTransfer: false, textId: 3 }, [], 'canSendToA05'],
  ['may be marked as important', followed, { permissionImportant: true }, [], 'canTransfer canMark'],
  ['may not be marked as important', followed, { permissionImportant: false }, [], 'canTransfer'],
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
