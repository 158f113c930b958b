import { expect, test } from 'vitest'
import { ReceivedDocument } from './ReceivedDocument'

test.each([
  [{ name: 'A/--/B/--/C/--/D' }, 'A', 'B', '/--/'],
  [{ name: 'A/--/B/--/C' }, '', 'A/--/B/--/C', '/--/'],
  [{ code: '12/CV', name: 'A/--/B/--/C/--/D' }, '12/CV', 'B', '12/CV/--/'],
  [{ code: '12/CV', title: 'Công văn', sourceName: 'x' }, '12/CV', 'Công văn', '12/CV/--/Công văn'],
  [{}, '', '', '/--/'],
])('%j names a document', (item, code, title, sourceName) => {
  expect(ReceivedDocument.fromJson(item)).toMatchObject({ code, title, sourceName })
})

test('in a folder a missing title stays empty', () => {
  const document = ReceivedDocument.fromFolder({ name: 'A/--/B/--/C/--/D', title: null })
  expect(document).toMatchObject({ code: '', title: '', name: 'A/--/B/--/C/--/D' })
})

test('a document is sent back with its files, and with dates without their time', () => {
  const documentFiles = { textAttachment: [{ attachId: 7 }] }
  const item = { receiveDate: '2024-03-05T14:30:00', deadlineDate: '?', stypeId: 2, secret: 9, documentFiles }
  const written = ReceivedDocument.fromJson(item).toJson()
  expect(written).toMatchObject({
    receiveDate: '2024-03-05T00:00:00.000000000',
    deadlineDate: null,
    secret: 2,
    documentFiles,
    isSelect: false,
  })
  expect(Object.keys(written)).toHaveLength(39)
  expect(ReceivedDocument.fromJson({}).toJson()).toMatchObject({ documentFiles: { textAttachment: [] } })
})
