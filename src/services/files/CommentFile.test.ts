import { expect, test } from 'vitest'
import { CommentFile } from './CommentFile'

test('a reply of the upload is read, and written as the services want it', () => {
  const file = CommentFile.fromJson({ fileName: 'Báo cáo.pdf', uploadedPath: '/2024/7' })
  expect(file).toMatchObject({ path: '/2024/7', fileEntryId: -1, fileSize: 0, stringFile: '', textId: 0 })
  expect(file.toJsonText()).toBe(
    '{"id":null,"filesCommentSignId":null,"path":"/2024/7","storage":null,"uploadedPath":"/2024/7",' +
      '"fileName":"Báo cáo.pdf","name":"Báo cáo.pdf","fileType":null,"fileEntryId":-1,' +
      '"isMarkedAsDeleted":false,"fileSize":0,"stringFile":"","textId":0}',
  )
  expect(() => CommentFile.fromJson({ path: '/2024/7' })).toThrow('CommentFile.fileName')
})
