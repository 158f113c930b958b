import { expect, test } from 'vitest'
import { DetailFileAttach } from './DetailFileAttach'
import { downloadIdOf, downloadKindOf } from './downloadKind'
import { FileModel } from './FileModel'

const file = (name: string, ids = {}) => ({
  name,
  attachId: 71,
  attachmentId: 72,
  filesCommentSignId: 73,
  ...ids,
})
const attachments = DetailFileAttach.fromJson({
  attach: file('main'),
  textOtherAttachment: [file('appendix')],
  textAttachment: [file('template')],
  attachmentDocument: [file('attached')],
  referenceDocument: [
    { mainAttachments: [file('referred')], attachTemplates: [file('its template', { attachId: 0 })] },
  ],
})

test.each([
  ['main', {}, 1, 71],
  ['appendix', {}, 1, 71],
  ['template', {}, 3, 71],
  ['its template', { attachId: 0 }, 3, 72],
  ['attached', {}, 2, 72],
  ['referred', {}, 2, 72],
  ['file of a comment', {}, 4, 73],
])('%s: the group of a file decides its kind and its id', (name, ids, kind, id) => {
  const found = FileModel.fromJson(file(name, ids))
  expect(downloadKindOf(found, attachments)).toBe(kind)
  expect(downloadIdOf(found, kind as 1)).toBe(id)
})
