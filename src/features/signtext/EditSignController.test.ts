import { expect, test, vi } from 'vitest'
import { SecurityType } from '../../models/DocumentFilterCatalog'
import { DataCommonDetail } from '../../services/sign/DataCommonDetail'
import { CvPriorityEntity, DetailSignModel, PriorityReason } from '../../services/sign/DetailSignModel'
import { LevelBookMapping } from '../../services/sign/LevelBookMapping'
import { bookOf, EditSignController } from './EditSignController'

const detail = DetailSignModel.fromJson({
  textId: 7,
  cvPriorityEntity: { priorityId: 5 },
  documentType: { typeId: 3 },
  code: 'TTr',
  securityType: { stypeId: 1 },
  autoPromulgateText: true,
})
const options = DataCommonDetail.fromJson({
  defaultReasonSla: 'Gấp',
  groupPriorityDTOS: [
    { priorityId: 1, isTextBox: true },
    { priorityId: 3, cvPriorityReasonDTOS: [{ reasonId: 21 }, { reasonId: 22 }] },
    { priorityId: 4, cvPriorityReasonDTOS: [{ reasonId: 11 }, { reasonId: 12 }] },
    { priorityId: 5, isTextBox: true },
  ],
  abbreviateDTOS: [
    { typeId: 2, abbreviate: 'QĐ' },
    { typeId: 1002, abbreviate: 'LT' },
  ],
})

async function openEditor(getSignDetail = async () => detail) {
  const updateDetail = vi.fn(async (_: object) => {})
  const sign = {
    updateDetail,
    getSignDetail,
    getTextDetail: async () => options,
    getLevelBookMapping: async () => [],
  }
  const editor = new EditSignController(7, sign as never)
  await editor.catalogue.load()
  return { editor, updateDetail }
}

test('going back to the stored values is no change', async () => {
  const { editor } = await openEditor()
  expect(editor.state.isChanged).toBe(false)
  editor.priorityChosen(4)
  expect(editor.state.values).toMatchObject({ priorityId: 4, reasonId: 11 })
  expect(editor.state.isChanged).toBe(true)
  editor.priorityChosen(5)
  editor.formChosen(options.abbreviateDTOS[0] as never)
  expect(editor.state.values).toMatchObject({ reasonText: 'Gấp', typeId: 2, code: 'QĐ' })
  editor.formChosen(options.abbreviateDTOS[1] as never)
  expect(editor.state.values).toMatchObject({ typeId: 2, code: 'QĐ' })
})

test('secret texts are not promulgated automatically', async () => {
  const { editor } = await openEditor()
  editor.changed({ securityId: 2 })
  editor.changed({ securityId: 1 })
  expect(editor.state.values.isAutoPromulgate).toBe(false)
})

test.each([
  [4, { cvPriorityReasonId: 11, reasonSla: null }],
  [5, { cvPriorityReasonId: null, reasonSla: 'Gấp' }],
  // This priority needs no reason, so none can be missing.
  [1, { cvPriorityReasonId: null, reasonSla: '' }],
])('priority %i is sent with its kind of reason', async (priorityId, reason) => {
  const { editor, updateDetail } = await openEditor()
  editor.priorityChosen(priorityId)
  if (priorityId === 1) editor.changed({ reasonText: ' ' })
  await editor.saveRequested()
  expect(updateDetail).toHaveBeenCalledWith(expect.objectContaining({ priorityId, ...reason }))
})

test('a text that was made secret meanwhile stays secret, and is not promulgated automatically', async () => {
  const ordinary = detail.with({ autoPromulgateText: false })
  const secret = ordinary.with({ securityType: new SecurityType({ stypeId: 2 }) })
  const getSignDetail = vi.fn(async () => secret).mockResolvedValueOnce(ordinary)
  const { editor, updateDetail } = await openEditor(getSignDetail)
  editor.changed({ isAutoPromulgate: true, code: 'TB' })
  expect(await editor.saveRequested()).toBe(false)
  expect(editor.state.values).toMatchObject({ securityId: 2, isAutoPromulgate: false, code: 'TB' })
  expect(updateDetail).not.toHaveBeenCalled()
  expect(await editor.saveRequested()).toBe(true)
  expect(updateDetail).toHaveBeenCalledWith(
    expect.objectContaining({ securityTypeId: 2, isAutoPromulgate: false, code: 'TB' }),
  )
})

test('if a colleague has changed the priority, a reason for the former one is not sent', async () => {
  const withReason = (priorityId: number, reasonId: number) =>
    detail.with({
      cvPriorityEntity: new CvPriorityEntity({ priorityId }),
      cvPriorityReason: new PriorityReason({ reasonId }),
    })
  const getSignDetail = vi.fn(async () => withReason(3, 22)).mockResolvedValueOnce(withReason(4, 11))
  const { editor, updateDetail } = await openEditor(getSignDetail)
  editor.changed({ reasonId: 12 })
  expect(await editor.saveRequested()).toBe(false)
  expect(editor.state.values).toMatchObject({ priorityId: 3, reasonId: 22 })
  await editor.saveRequested()
  expect(updateDetail).toHaveBeenCalledWith(
    expect.objectContaining({ priorityId: 3, cvPriorityReasonId: 22 }),
  )
})

test('spaces alone are no reason', async () => {
  const { editor, updateDetail } = await openEditor()
  editor.changed({ reasonText: '  ' })
  expect(await editor.saveRequested()).toBe(false)
  expect(updateDetail).not.toHaveBeenCalled()
})

const book = (typeBookPromulgateId: number, securityType: number, levelId = 2, mediaType = 0) =>
  new LevelBookMapping({ typeBookPromulgateId, securityType, levelId, mediaType })
const books = [book(20, 1), book(21, 2), book(41, 2, 2, 4), book(22, 2, 3), book(20, 3)]

test.each([
  [{ mediaType: 0, levelId: 2 }, 2, 21],
  [{ mediaType: 3, levelId: 2 }, 2, 21],
  [{ mediaType: 4, levelId: 2 }, 2, 41],
  [{ mediaType: 1, levelId: 2 }, 2, undefined],
  [{ mediaType: 0, levelId: null }, 2, undefined],
  // This book is listed twice. Only the last entry counts, which has a different security type.
  [{ mediaType: 0, levelId: 2 }, 1, undefined],
])('a text like %o with security type %i belongs to book %s', (text, securityId, found) => {
  expect(bookOf(books, new DetailSignModel(text), securityId)?.typeBookPromulgateId).toBe(found)
})
