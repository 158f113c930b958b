import { addHours, subDays } from 'date-fns'
import type { PracticeDocument } from './documents'
import { newStep, type Step, type StepKind } from './PracticeText'
import { personCalled } from './people'
import { chance } from './random'
import { inventText } from './texts'

/** The id of the text that became this document. 0 for documents from outside. */
export function textIdOf({ id, text, detail }: PracticeDocument): number {
  if (text) return text.id
  if (typeof detail?.textId === 'number') return detail.textId
  return chance('origin of document', id).below(4) > 0 ? 200_000 + id : 0
}

/** Returns the steps of the text that became this document. */
export function stepsOfDocument(document: PracticeDocument): readonly Step[] {
  const { id, text, signer, signedAt } = document
  if (text) return text.steps
  const fixed = table[id]
  if (fixed) {
    return fixed.map((step, index) => ({
      ...step,
      id: id * 10 + index,
      actedAt: step.state === 'done' ? addHours(signedAt, index - fixed.length) : null,
    }))
  }
  if (textIdOf(document) === 0) return []
  return inventText(id, subDays(signedAt, 3), signedAt, { place: 'promulgated', signer }).steps
}

const step = (kind: StepKind, userName: string, comment: string, special: Partial<Step> = {}) =>
  newStep({ id: 0, kind, person: personCalled(userName), state: 'done', comment, ...special })

const table: Readonly<Record<number, readonly Step[]>> = {
  5001: [
    step('flash', 'anna.b', 'Đã rà soát số liệu với các khối.'),
    step(
      'review',
      'quan.trinh',
      'Hồ sơ đầy đủ.\nKính trình Tổng Giám đốc xem xét, phê duyệt trong tuần này.',
    ),
    step('formCheck', 'hanh.ta', '', { state: 'current' }),
    step('signature', 'tung.mac', 'Đồng ý trình Lãnh đạo.', {
      detail: {
        files: [
          {
            filesCommentSignId: 500_101,
            path: '/comment/500101',
            name: 'Ý kiến của phòng.pdf',
            fileSize: 240_000,
          },
        ],
      },
    }),
    step('signature', 'hung.dinh', 'Chỉ dành cho người ký tiếp theo.', {
      parallel: 1,
      detail: { hasCommentHidden: true },
    }),
    step('signature', 'ha.duong', 'Đã bố trí ngân sách.'),
    step('signature', 'phuong.do', '', { parallel: 1 }),
    step('signature', 'minh.hoang', 'Đồng ý ban hành.', { parallel: 2 }),
  ],
}
