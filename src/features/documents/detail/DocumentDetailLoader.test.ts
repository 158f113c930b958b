import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ApiClient } from '../../../network/ApiClient'
import { ResponseCommon } from '../../../network/envelopes'
import { DocumentDetail } from '../../../services/documents/DocumentDetail'
import { DocumentListItem } from '../../../services/documents/DocumentListItem'
import { DocumentDetailInfoModel } from '../../../services/documents/ProcessingStep'
import { UserImageModel } from '../../../services/files/UserImageModel'
import { documentList } from '../../../shared/documents/DocumentListController'
import { DocumentTransferred } from '../../../shared/documents/DocumentTransferred'
import { eventBus } from '../../../state/EventBus'
import { registry } from '../../../state/ServiceRegistry'
import { DocumentDetailLoader } from './DocumentDetailLoader'

registry.factory(ApiClient, () => ({}) as never)

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const opened = { document: new DocumentListItem({ documentId: 7, staffIdVof2: 5 }), documentTypeId: 1 }

test('a transfer is watched until it is complete or the document is closed', async () => {
  const answers = [true, true, false, true, true]
  const getTransferringGroups = vi.fn(async () => answers.shift())
  const getDetailInfo = async () => new DocumentDetail({ isTransferring: true })
  const loader = new DocumentDetailLoader(
    opened,
    { getDetailInfo, getTransferringGroups } as never,
    {} as never,
  )
  const isTransferring = () => loader.info.state.value?.isTransferring
  await loader.info.load()
  await vi.advanceTimersByTimeAsync(3500)
  expect(isTransferring()).toBe(true)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(isTransferring()).toBe(false)
  expect(getTransferringGroups).toHaveBeenCalledTimes(3)

  eventBus.fire(new DocumentTransferred(8))
  await vi.advanceTimersByTimeAsync(0)
  expect(isTransferring()).toBe(false)
  eventBus.fire(new DocumentTransferred(7))
  await vi.advanceTimersByTimeAsync(0)
  expect(isTransferring()).toBe(true)
  await vi.advanceTimersByTimeAsync(1000)
  loader.dispose()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(getTransferringGroups).toHaveBeenCalledTimes(4)
})

test('if the document was deleted elsewhere, the list reloads', async () => {
  const outOfDate = vi.spyOn(documentList(), 'outOfDate')
  const codes = ['500', '1234']
  const getDetailInfo = async () => {
    throw new Error('error get', { cause: new ResponseCommon({ errorCode: codes.shift() }) })
  }
  const { info } = new DocumentDetailLoader(opened, { getDetailInfo } as never, {} as never)
  await info.load()
  expect(outOfDate).not.toHaveBeenCalled()
  await info.load()
  expect(outOfDate).toHaveBeenCalledOnce()
})

test('every step of a person gets their picture, which may come after the steps', async () => {
  const history = DocumentDetailInfoModel.fromJson({
    assistantComment: [{ empVhrId: 2 }],
    approval: [{ empVhrId: 2 }, { empVhrId: 3, avatar: 'own' }],
    flashesSignAll: [{ empVhrId: 9 }],
  })
  const findProfileImages = vi.fn(async () => {
    await new Promise((resolve) => setTimeout(resolve, 1000))
    return [new UserImageModel({ userId: 2, imageData: 'new' })]
  })
  const documents = { getDetailComments: async () => history }
  const loader = new DocumentDetailLoader(opened, documents as never, { findProfileImages } as never)
  await loader.history.load()
  expect(loader.history.state.value).toBe(history)
  expect(findProfileImages).toHaveBeenCalledExactlyOnceWith([2, 2, 3])
  await vi.advanceTimersByTimeAsync(1000)
  const { assistantComment = [], approval = [] } = loader.history.state.value ?? {}
  expect([...assistantComment, ...approval].map(({ avatar }) => avatar)).toEqual(['new', 'new', 'own'])

  findProfileImages.mockResolvedValue([])
  for (let times = 0; times < 2; times++) {
    await loader.history.load()
    await vi.advanceTimersByTimeAsync(1000)
    expect(loader.history.state.value?.approval[0]?.avatar).toBe('new')
  }
})
