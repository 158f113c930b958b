import { expect, test } from 'vitest'
import { DetailFileAttach } from '../../services/files/DetailFileAttach'
import { FileModel } from '../../services/files/FileModel'
import { SignInfoModel } from '../../services/sign/SignInfoModel'
import { opinionSteps, viewerGroups } from './viewerContent'

const file = (name: string) => new FileModel({ name })
const step = (textProcessId: number, state: number, actionDate: string) => ({
  textProcessId,
  state,
  actionDate,
  files: [{ name: `of ${textProcessId}` }],
})
const signInfo = SignInfoModel.fromJson({
  approvalSign: [step(1, 4, '2024-03-01T08:00:00'), step(2, 1, '')],
  approval: [step(3, 2, '2024-03-03T08:00:00'), step(4, 4, 'soon')],
  assistantComment: [step(3, 2, '2024-03-03T08:00:00')],
  flashesSign: [step(5, 4, '2024-03-02T08:00:00')],
  flashesSignAll: [step(6, 4, '2024-03-04T08:00:00')],
})
const attachments = new DetailFileAttach({ attach: file('main') })
const groupsOf = (options: Parameters<typeof viewerGroups>[0]) =>
  viewerGroups(options, (key) => key).map(({ heading, files }) => [heading, ...files.map(({ name }) => name)])

test('each step with an action is listed once, the latest first', () => {
  expect(opinionSteps({ signInfo })?.map(({ textProcessId }) => textProcessId)).toEqual([3, 5, 1, 4])
  expect(opinionSteps({})).toBeNull()
  expect(opinionSteps({ signInfo, isOpinionFile: true })).toBeNull()
})

test('files are shown together with others of their kind', () => {
  expect(groupsOf({ attachments, signInfo })).toEqual([
    ['file_main_sign', 'main'],
    ['file_comment', 'of 3', 'of 5', 'of 1', 'of 4'],
  ])
  expect(groupsOf({ attachments: attachments.with({ fileTask: [file('task')] }), signInfo })).toEqual([
    ['file_attach', 'task'],
  ])
  expect(groupsOf({ attachments: attachments.with({ fileMeetingRecord: [file('record')] }) })).toEqual([
    ['file_meeting_record', 'record'],
  ])
  expect(groupsOf({ signInfo, isOpinionFile: true, opinionFiles: [file('asked')] })).toEqual([
    ['File xin ý kiến', 'asked'],
  ])
})
