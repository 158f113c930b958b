import { expect, test } from 'vitest'
import { int, record } from '../../models/record'
import { showsSame } from './useOpenFlag'

class Document extends record('Document', { id: int() }) {}

const Row = (_: { document: Document; onTap(): void }) => null

const section = (id: number, note = 'gấp') => (
  <ul>
    <Row document={new Document({ id })} onTap={() => id} />
    <li>Ghi chú: {note}</li>
    {note && <li>Hết</li>}
  </ul>
)

test.each([
  ['a section drawn anew', section(7), true],
  ['another record', section(8), false],
  ['another text', section(7, 'thường'), false],
  ['a row less', section(7, ''), false],
  ['a text alone', 'Ghi chú', false],
])('%s shows the same: %s', (_, now, isSame) => {
  expect(showsSame(section(7), now)).toBe(isSame)
})
