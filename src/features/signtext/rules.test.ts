import { expect, test } from 'vitest'
import { UserRoles } from '../../models/enumerations'
import { DetailFileAttach } from '../../services/files/DetailFileAttach'
import { SignInfoModel } from '../../services/sign/SignInfoModel'
import { commentsTitle, filesOf, formatMinutesText } from './rules'

test.each([
  [0, '0 phút'],
  [45, '45 phút'],
  [60, '1 giờ'],
  [125, '2 giờ 5 phút'],
  [-30, '30 phút'],
])('%i minutes read "%s"', (minutes, text) => {
  expect(formatMinutesText(minutes)).toBe(text)
})

const own = [{ empVhrId: 8, signatureType: 3 }]
test.each([
  ['an assistant', { role: UserRoles.tl }, {}, 'title_opinion_assistant'],
  ['a clerk', { role: UserRoles.vt }, {}, 'management_comment'],
  ['a leader', { role: UserRoles.lddv }, {}, 'management_comment'],
  [
    'a leader who assists another one',
    { role: UserRoles.lddv, hasLeaders: true },
    {},
    'title_opinion_assistant',
  ],
  [
    'such a leader who signs the text',
    { role: UserRoles.lddv, hasLeaders: true },
    { flashesSignAll: own },
    'management_comment',
  ],
  [
    'such a leader who comments too',
    { role: UserRoles.lddv, hasLeaders: true },
    { flashesSignAll: own, assistantComment: own },
    'title_opinion_assistant',
  ],
])('for %s the comments have this title', (_, reader, steps, title) => {
  expect(commentsTitle(SignInfoModel.fromJson(steps), { id: 8, hasLeaders: false, ...reader })).toBe(title)
})

test('a main file without a name stands for none', () => {
  const files = DetailFileAttach.fromJson({
    attach: { name: '', fileSize: 5 },
    attachmentDocument: [{ name: 'c' }],
    textAttachment: [{ name: 'b' }],
    textOtherAttachment: [{ name: 'a' }],
  })
  expect(filesOf(files).map(({ name }) => name)).toEqual(['a', 'b', 'c'])
})
