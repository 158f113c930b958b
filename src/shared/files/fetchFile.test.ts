import { beforeEach, expect, test, vi } from 'vitest'
import { RequestException } from '../../network/RequestException'
import { FileModel } from '../../services/files/FileModel'
import { sessionFiles } from '../../services/files/sessionFiles'
import { LateAnswer } from '../../state/LateAnswer'
import { SessionStore } from '../../state/Session'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { fetchToShow } from './fetchFile'

let arrival: LateAnswer<Blob>
vi.mock('../../platform/newVersion', () => ({ hasNewVersion: vi.fn(async () => true) }))
vi.mock('./FileDownload', () => ({
  FileDownload: class {
    state = {}
    start = () => arrival.promise
    dispose() {}
  },
}))

const file = new FileModel({ name: 'Tờ trình.pdf' })
const content = new Blob(['%PDF'])
const kinds = () => navigation.state.layers.map(({ kind }) => kind)

beforeEach(() => {
  arrival = new LateAnswer()
  SessionStore.begin()
  for (const layer of navigation.state.layers.slice(1)) layer.close()
  if (navigation.state.layers.length === 0) void navigation.openPage(() => null)
})

test.each([
  ['another text has replaced its own', (left: AbortController) => left.abort()],
  ['a message has opened another page', () => void navigation.openPage(() => null)],
  ['the person has gone back', () => navigation.back()],
])('a file is not shown if %s meanwhile', async (_, meanwhile) => {
  const text = new AbortController()
  const fetched = fetchToShow(file, { ending: text.signal })
  expect(kinds()).toEqual(['page', 'overlay'])
  meanwhile(text)
  arrival.resolve(content)
  expect(await fetched).toBeUndefined()
  expect(kinds()).not.toContain('overlay')
})

test('the dialog stays until the viewer has loaded, and a file from this session needs no dialog', async () => {
  const { ending } = SessionStore.current
  const code = new LateAnswer<void>()
  const fetched = fetchToShow(file, { ending }, code.promise)
  arrival.resolve(content)
  await new Promise(setImmediate)
  expect(kinds()).toEqual(['page', 'overlay'])
  code.resolve()
  expect(await fetched).toBe(content)
  expect(kinds()).toEqual(['page'])

  const again = fetchToShow(file, { ending })
  expect(kinds()).toEqual(['page'])
  expect(await again).toBe(content)
  sessionFiles().clear()
  void fetchToShow(file, { ending })
  expect(kinds()).toEqual(['page', 'overlay'])
})

test('if a newer version has replaced the code that receives files, people are asked to reload', async () => {
  const fetched = fetchToShow(file, { ending: SessionStore.current.ending })
  arrival.reject(new RequestException(2, 'No such worker', null))
  expect(await fetched).toBeUndefined()
  await expect.poll(kinds).toEqual(['page', 'overlay'])
})
