import { expect, test } from 'vitest'
import { DetailFileAttach } from '../../services/files/DetailFileAttach'
import { filesOf } from './filesOf'

test('a main file without a name is left out', () => {
  const files = DetailFileAttach.fromJson({
    attach: { name: '', fileSize: 5 },
    attachmentDocument: [{ name: 'c' }],
    textAttachment: [{ name: 'b' }],
    textOtherAttachment: [{ name: 'a' }],
  })
  expect(filesOf(files).map(({ name }) => name)).toEqual(['a', 'b', 'c'])
})
