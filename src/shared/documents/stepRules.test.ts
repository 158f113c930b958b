import { expect, test } from 'vitest'
import { stepComment, stepStatus } from './stepRules'

test.each([
  [2, 3, 'rejected'],
  [4, 1, 'reviewed_modality'],
  [4, 2, 'flashed_sign'],
  [4, 3, 'signed'],
  [4, 4, 'reviewed'],
  [4, 0, undefined],
  [0, 1, 'waiting_review_modality'],
  [1, 4, 'waiting_review_modality'],
  [0, 2, 'waiting_flash'],
  [0, 3, 'lable_waiting_sign_digital'],
  [0, 0, undefined],
])('a step with state %i and kind %i has the status %s', (state, signatureType, label) => {
  expect(stepStatus({ state, signatureType }, false)?.label).toBe(label)
})

test('a waiting review has another name for a clerk who assists a leader', () => {
  expect(stepStatus({ state: 0, signatureType: 1 }, true)?.label).toBe('waitting_review')
  expect(stepStatus({ state: 4, signatureType: 1 }, true)?.label).toBe('reviewed_modality')
})

test.each([
  [{ state: 4, textComment: 'Đồng ý' }, 'Đồng ý'],
  [{ state: 2, textComment: '' }, 'data_empty'],
  [{ state: 4, textComment: 'Mật', hasCommentHidden: true }, 'comment_hidden'],
  [{ state: 0, textComment: 'Nháp', hasCommentHidden: true }, ''],
])('the comment of %j is "%s"', (step, comment) => {
  expect(stepComment({ hasCommentHidden: null, ...step }, (key) => key)).toBe(comment)
})
