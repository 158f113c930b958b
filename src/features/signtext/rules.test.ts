import { expect, test } from 'vitest'
import { UserRoles } from '../../models/enumerations'
import { DetailSignModel } from '../../services/sign/DetailSignModel'
import { Pic } from '../../services/sign/Pic'
import { SignInfoModel } from '../../services/sign/SignInfoModel'
import { commentsTitle, formatMinutesText, placeNow } from './rules'

const [me, another] = [8, 9].map((id) => [new Pic({ ids: [id] })])
const group = [new Pic({ typeProcess: 1, ids: [8] })]

/**
 * The place where the text was opened, the text, and the place now. A place reads "list/part state", "-" means unknown.
 */
test.each([
  ['it is their turn, as the list said', '1/-10 0', { tabId: 1, stateSign: 0, pic: me }, '1/-10 0'],
  [
    'it is their next turn, opened from a list of what they have done',
    '4/4 4',
    { tabId: 3, stateSign: 0, pic: me },
    '3/10 0',
  ],
  [
    'it is their turn, but in another list than a late message says',
    '4/- -',
    { tabId: 2, stateSign: 3, pic: me },
    '2/- 3',
  ],
  ['it has become their turn', '1/-99 0', { tabId: 1, stateSign: 0, pic: me }, '1/-10 0'],
  [
    'it has become their turn to review, after it has waited for the leader',
    '3/93 0',
    { tabId: 3, stateSign: 0, pic: me },
    '3/10 0',
  ],
  ['their turn is still to come', '1/-99 0', { tabId: 1, stateSign: 0, pic: another }, '1/-99 4'],
  [
    'their turn has come, and they have signed elsewhere',
    '1/-99 0',
    { tabId: 1, stateSign: 4, pic: another },
    '1/- 4',
  ],
  [
    'they have handled it elsewhere, and others have it',
    '4/0 0',
    { tabId: 0, stateSign: 1, pic: another },
    '4/0 4',
  ],
  ['they have rejected a text of their own', '4/2 2', { tabId: 0, stateSign: 2, pic: another }, '4/2 2'],
  ['others have rejected a text of theirs', '4/- -', { tabId: 0, stateSign: 2, pic: another }, '4/- 4'],
  ['the assistants have it', '6/10 0', { tabId: 1, stateSign: 0, pic: another }, '6/10 0'],
  [
    'it is their own, and they also have to check it',
    '0/2 2',
    { tabId: 4, stateSign: 0, state: 1, pic: me },
    '0/2 1',
  ],
  [
    'it is theirs to initial, although others are named',
    '4/4 4',
    { tabId: 5, stateSign: 0, pic: another },
    '5/- 0',
  ],
  ['they have initialled it, and others have it', '5/0 0', { tabId: 5, stateSign: 4, pic: another }, '5/0 4'],
  ['nobody is named', '1/-10 0', { tabId: 1, stateSign: 0, pic: [] }, '1/-10 0'],
  ['a group has it', '4/0 0', { tabId: 3, stateSign: 0, pic: group }, '4/0 0'],
  ['they are done with it, and a group has it', '4/4 4', { tabId: 3, stateSign: 0, pic: group }, '4/4 4'],
])('the place of a text: %s', (_, opened, detail, now) => {
  const read = (value = '-') => (value === '-' ? null : Number(value))
  const [type, subType, userProcessState] = opened.split(/[/ ]/).map(read) as [number, number, number]
  const place = placeNow({ type, subType, userProcessState }, new DetailSignModel(detail), 8)
  expect(`${place.type}/${place.subType ?? '-'} ${place.userProcessState}`).toBe(now)
})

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
])('the title of the comments for %s', (_, reader, steps, title) => {
  expect(commentsTitle(SignInfoModel.fromJson(steps), { id: 8, hasLeaders: false, ...reader })).toBe(title)
})
