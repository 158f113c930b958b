import { beforeEach, expect, test, vi } from 'vitest'
import { hasNewVersion } from '../../platform/newVersion'
import { FileModel } from '../../services/files/FileModel'
import { fetchToShow, forgetCopy, saveFile } from '../../shared/files/fetchFile'
import { LateAnswer } from '../../state/LateAnswer'
import { askConfirmation } from '../../ui_kit/dialogs/ConfirmDialog'
import { openPdf } from './openPdf'
import { openPicture } from './openPicture'
import { PaneController } from './PaneController'
import { LockedFile, type Pages, ReaderMissing } from './pages'

vi.mock('../../shared/files/fetchFile', () => ({
  fetchToShow: vi.fn(async () => new Blob()),
  forgetCopy: vi.fn(),
  saveFile: vi.fn(),
}))
vi.mock('../../ui_kit/dialogs/ConfirmDialog', () => ({ askConfirmation: vi.fn(async () => true) }))
vi.mock('../../platform/newVersion', () => ({ hasNewVersion: vi.fn(async () => false) }))
vi.mock('./openPdf')
vi.mock('./openPicture')

const file = (name: string) => new FileModel({ name })
const pages = (): Pages => ({ count: 1, ratio: 1, draw: vi.fn(), close: vi.fn() })
const open = () => new PaneController({ file: file('a.pdf'), ending: new AbortController().signal })

beforeEach(() => vi.clearAllMocks())

test('a file that opens slowly does not replace one that was chosen later', async () => {
  const [slow, quick] = [new LateAnswer<Pages>(), pages()]
  vi.mocked(openPdf).mockReturnValue(slow.promise)
  vi.mocked(openPicture).mockResolvedValue(quick)
  const pane = open()
  pane.shown()
  await expect.poll(() => vi.mocked(openPdf).mock.calls).toHaveLength(1)
  expect(await pane.fileChosen(file('b.png'))).toBe(true)
  const late = pages()
  slow.resolve(late)
  await expect.poll(() => vi.mocked(late.close).mock.calls).toHaveLength(1)
  expect(pane.state).toMatchObject({ file: { name: 'b.png' }, pages: quick, fault: null })
})

test.each([
  ['an unreadable file is loaded again next time', new Error('Invalid PDF'), 'file_not_shown', 1],
  ['the copy stays if only the reader is missing', new ReaderMissing(), 'load_failed', 0],
  ['the copy of a locked file stays', new LockedFile(), 'file_locked', 0],
])('%s', async (_, error, fault, forgotten) => {
  vi.mocked(openPdf).mockRejectedValue(error)
  const pane = open()
  pane.shown()
  await expect.poll(() => pane.state.fault).toBe(fault)
  expect(forgetCopy).toHaveBeenCalledTimes(forgotten)
})

test('if a newer version has replaced the reader, the message names the version, not the connection', async () => {
  vi.mocked(openPdf).mockRejectedValue(new ReaderMissing())
  vi.mocked(hasNewVersion).mockResolvedValueOnce(true)
  const pane = open()
  pane.shown()
  await expect.poll(() => pane.state.fault).toBe('new_version')
})

test('a pane stays as it was if the chosen file cannot be shown', async () => {
  const pane = open()
  const before = pane.state
  vi.mocked(openPdf).mockRejectedValueOnce(new LockedFile())
  expect(await pane.fileChosen(file('b.pdf'))).toBe(false)
  expect(saveFile).toHaveBeenCalledOnce()
  // `fetchToShow` has saved this file itself, so there is no question.
  vi.mocked(fetchToShow).mockResolvedValueOnce(undefined)
  expect(await pane.fileChosen(file('c.docx'))).toBe(false)
  expect(askConfirmation).toHaveBeenCalledOnce()
  expect(pane.state).toBe(before)
})

test('a retried page opens the file again at the same page', async () => {
  vi.mocked(openPdf).mockImplementation(async () => pages())
  const pane = open()
  await pane.fileChosen(file('a.pdf'))
  pane.pageReached(7)
  await pane.pageRetried(new ReaderMissing())
  expect(pane.state).toMatchObject({ page: 7, openings: 2 })
  expect(forgetCopy).not.toHaveBeenCalled()
  await pane.pageRetried(new Error('No such page'))
  expect(forgetCopy).toHaveBeenCalledOnce()
})
