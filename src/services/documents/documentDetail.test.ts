import { expect, test } from 'vitest'
import { DocumentDetail } from './DocumentDetail'
import { DocumentReceiver, ReceiverUser } from './DocumentTransfers'
import { groupStepsByParallelLevel } from './groupStepsByParallelLevel'
import { ProcessingStep } from './ProcessingStep'

test('a missing person or unit has no name, one without a name is called "N/A"', () => {
  const empty = DocumentDetail.fromJson({ isTransfer: null })
  expect(empty).toMatchObject({ title: 'N/A', code: '', isTransfer: true, isSend: false })
  expect(empty).toMatchObject({
    creatorInfo: { fullName: '' },
    builtGroupInfo: { name: '', pathName: 'N/A' },
  })
  const present = DocumentDetail.fromJson({ creatorInfo: {}, builtGroupInfo: {} })
  expect(present).toMatchObject({ creatorInfo: { fullName: 'N/A' }, builtGroupInfo: { name: 'N/A' } })
  expect(DocumentDetail.fromJson(present.toJson()).equals(present)).toBe(true)
})

test('a receiver without a person is refused, but not one of a forwarded document', () => {
  expect(() => ReceiverUser.fromJson({ receiveDate: '2024-03-05' })).toThrow('ReceiverUser.userDTO')
  expect(DocumentReceiver.fromJson({})).toMatchObject({ fullName: '', userDTO: null })
})

test.each([
  [
    [null, 1, null, 1, 2],
    ['0', '2', '13', '4'],
  ],
  [
    [2, null, 2, 1],
    ['02', '1', '3'],
  ],
  [[1.7, 1], ['01']],
  [
    [10, 9],
    ['0', '1'],
  ],
  [[], []],
])('steps of the levels %j form the groups %j', (levels, groups) => {
  const steps = levels.map((signLevelParallel, index) =>
    ProcessingStep.fromJson({ signLevelParallel, textComment: `${index}` }),
  )
  const grouped = groupStepsByParallelLevel(steps)
  expect(grouped.map((group) => group.map(({ textComment }) => textComment).join(''))).toEqual(groups)
})
