import { expect, test } from 'vitest'
import { DetailFileAttach } from './DetailFileAttach'
import { FileModel } from './FileModel'

const file = { name: 'Tờ trình.pdf', path: '/2024/7', textId: 12.9, fileSize: 2048, attachId: 71 }

test('a file is written with all its keys, the path first and twice', () => {
  const read = FileModel.fromJson(file)
  expect(read).toMatchObject({ textId: 12, attachmentId: null, isPrimaryFile: false })
  expect(read.toJsonText()).toBe(
    '{"filePath":"/2024/7","meetingRecordId":null,"id":null,"isPrimaryFile":false,"textAttachId":0,"textId":12,' +
      '"documentId":0,"attachId":71,"storage":"","path":"/2024/7","name":"Tờ trình.pdf","fileOrder":0,' +
      '"filePage":0,"fileSize":2048,"isTemplate":false,"attachmentId":null,"filesCommentSignId":null,' +
      '"passSecure":null}',
  )
  expect(FileModel.fromJson(read.toJson())).toEqual(read)
})

test('missing groups of files are read as empty ones, missing lists of a referenced document as null', () => {
  const files = DetailFileAttach.fromJson({
    attach: null,
    referenceDocument: [{ documentId: 5, attachTemplates: [] }],
  })
  expect(files).toMatchObject({ attach: { name: '' }, textAttachment: [], fileTask: [] })
  expect(files.referenceDocument[0]?.toJson()).toEqual({
    documentId: 5,
    code: null,
    title: null,
    attachTemplates: [],
  })
  expect(() => DetailFileAttach.fromJson({ textAttachment: {} })).toThrow('DetailFileAttach.textAttachment')
})
