import { expect, test, vi } from 'vitest'
import { FileModel } from '../../services/files/FileModel'
import { LateAnswer } from '../../state/LateAnswer'
import { openPdf } from './openPdf'
import { openPicture } from './openPicture'
import { PaneController } from './PaneController'
import type { Pages } from './pages'

vi.mock('../../shared/files/fetchFile', () => ({ fetchToShow: async () => new Blob() }))
vi.mock('./openPdf')
vi.mock('./openPicture')

const file = (name: string) => new FileModel({ name })
const pages = (): Pages => ({ count: 1, ratio: 1, draw: vi.fn(), close: vi.fn() })

test('a file that opens slowly does not take the place of one chosen later', async () => {
  const [slow, quick] = [new LateAnswer<Pages>(), pages()]
  vi.mocked(openPdf).mockReturnValue(slow.promise)
  vi.mocked(openPicture).mockResolvedValue(quick)
  const pane = new PaneController({ file: file('a.pdf'), content: new Blob() })
  const first = pane.shown()
  expect(await pane.fileChosen(file('b.png'))).toBe(true)
  const late = pages()
  slow.resolve(late)
  await first
  expect(pane.state).toMatchObject({ file: { name: 'b.png' }, pages: quick, hasFailed: false })
  expect(late.close).toHaveBeenCalled()
})
