import { expect, test } from 'vitest'
import { DocumentDetail } from '../../../services/documents/DocumentDetail'
import { DocumentListItem } from '../../../services/documents/DocumentListItem'
import { DetailFileAttach } from '../../../services/files/DetailFileAttach'
import type { DocumentToOpen } from '../../../shared/documents/DocumentToOpen'
import { filesOf, hasActions } from './rules'

const document = new DocumentListItem({ documentId: 7 })
const underTab = (documentTypeId: number): DocumentToOpen => ({ document, documentTypeId })
const inReport: DocumentToOpen = { document, report: { id: 88, comment: '' } }
const electronic = { creatorIdVof2: 0, isArrive: 6 }

test.each([
  ['a received document', {}, underTab(1), true],
  ['an electronic document', electronic, underTab(1), false],
  ['an electronic document in another tab', electronic, underTab(2), true],
  ['a document from a colleague', { creatorIdVof2: 5, isArrive: 6 }, underTab(1), true],
  ['a document of a report', {}, inReport, false],
  ['a document of a report that was also sent', { isSend: true }, inReport, true],
])('%s has actions: %s', (_, detail, opened, expected) => {
  expect(hasActions(new DocumentDetail(detail), opened)).toBe(expected)
})

test('a main file counts only with a name and a size', () => {
  const namesWith = (attach: object) =>
    filesOf(
      DetailFileAttach.fromJson({
        attach,
        textAttachment: [{ name: 'template' }],
        textOtherAttachment: [{ name: 'other' }],
        attachmentDocument: [{ name: 'attached' }],
        referenceDocument: [{ mainAttachments: [{ name: 'attached' }] }],
      }),
    ).map(({ name }) => name)
  const others = ['other', 'template', 'attached']
  expect(namesWith({ name: 'main', fileSize: 1 })).toEqual(['main', ...others])
  expect(namesWith({ name: 'main', fileSize: 0 })).toEqual(others)
  expect(namesWith({ name: '', fileSize: 1 })).toEqual(others)
})
