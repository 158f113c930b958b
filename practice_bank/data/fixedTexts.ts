import { addDays, addMinutes, startOfDay, subDays } from 'date-fns'
import { type DocumentFacts, inventFacts } from './documents'
import { newStep, type PracticeText, type Step, type StepKind } from './PracticeText'
import { personCalled } from './people'
import { chance } from './random'
import { findUnit, type Unit } from './units'

/** A text with a fixed id. Values that aren't given here are invented. */
interface FixedText extends Partial<Omit<PracticeText, 'steps' | 'facts'>> {
  readonly author: string
  readonly facts?: Partial<DocumentFacts>
  /** How many minutes are left until the deadline. By default, a text is due three days after it was written. */
  readonly minutesLeft?: number
  /** The steps also decide in whose lists the text is. The last person to sign is its signer. */
  readonly steps: readonly Step[]
}

/** `step('signature', 'phuong.do', 'current')`. The default state is "toCome". */
const step = (kind: StepKind, userName: string, state?: Step['state'], special: Partial<Step> = {}) =>
  newStep({ id: 0, kind, person: personCalled(userName), state: state ?? 'toCome', ...special })

/** Returns the files of a comment, with the keys of the services. */
const filesOfComment = (textId: number, ...names: readonly string[]) =>
  names.map((name, index) => ({
    textId,
    filesCommentSignId: textId * 100 + 51 + index,
    path: `/comment/${textId}/${index + 1}`,
    storage: 'comment',
    name,
    fileSize: 240_000 * (index + 1),
  }))

const opinion = [
  'Đồng ý với nội dung trình.',
  'Đề nghị bổ sung căn cứ pháp lý tại phần mở đầu.',
  'Thống nhất thời hạn báo cáo là ngày 25 hằng tháng.',
  'Khối Công nghệ thông tin chịu trách nhiệm về tiến độ.',
  'Văn phòng gửi văn bản đến tất cả các đơn vị trong ngày.',
  'Giao Phòng Hành chính Văn thư lưu bản gốc.',
].join('\n')

/** These texts were submitted yesterday. Some also have their own files, in textFiles.ts. */
const table: Readonly<Record<number, FixedText>> = {
  9001: {
    author: 'anna.b',
    facts: {
      title: 'Tờ trình về việc nâng cấp hệ thống ngân hàng lõi và tạm ngừng một số dịch vụ trực tuyến',
      content: 'Đề nghị phê duyệt phương án, dự toán và thời gian tạm ngừng dịch vụ trong tháng 3.',
      priorityId: 4,
      areaId: 3,
      typeId: 3,
    },
    publisher: findUnit(301),
    steps: [
      step('flash', 'khanh.cao', 'done', { comment: 'Đã kiểm tra số liệu.' }),
      step('signature', 'tung.mac', 'done', {
        comment: 'Đồng ý trình Lãnh đạo.',
        detail: {
          files: filesOfComment(
            9001,
            'Ý kiến của phòng.pdf',
            'So sánh phương án.xlsx',
            'Ảnh hiện trường.jpg',
          ),
        },
      }),
      step('formCheck', 'hanh.ta', 'done', { comment: 'Thể thức đúng quy định.' }),
      step('signature', 'hung.dinh', 'done', {
        parallel: 1,
        comment: 'Chỉ dành cho người ký tiếp theo.',
        detail: { hasCommentHidden: true },
      }),
      step('review', 'quan.trinh', 'done', { comment: 'Hồ sơ đầy đủ.' }),
      step('signature', 'phuong.do', 'current'),
      step('signature', 'ha.duong', 'done', { parallel: 1, comment: 'Đã bố trí ngân sách.' }),
      step('signature', 'minh.hoang', 'toCome', { parallel: 2 }),
    ],
    detail: {
      isEditText: true,
      cvPriorityReasonId: 12,
      code: 'TTr',
      autoPromulgateText: true,
      levelId: 2,
      officePublishedIdVof2: 301,
      promulgateTypeId: 5,
    },
  },
  // Two people have to sign this text at the same time, before phuong.do.
  9002: {
    author: 'anna.b',
    steps: [
      step('signature', 'tung.mac', 'done', { detail: { remainingTime: 125 } }),
      step('signature', 'hung.dinh', 'current', { parallel: 1 }),
      step('signature', 'ha.duong', 'current', { parallel: 1 }),
      step('signature', 'phuong.do'),
    ],
  },
  // This text belongs to a branch. Leaders in the head office can't open it.
  9003: { author: 'yen.chu', publisher: findUnit(8515), steps: [step('signature', 'dat.le', 'current')] },
  9004: { author: 'anna.b', isWithdrawn: true, steps: [step('signature', 'phuong.do')] },
  9005: {
    author: 'anna.b',
    sealStatus: 1,
    steps: [step('signature', 'minh.hoang', 'done'), step('promulgation', 'thuy.vu', 'current')],
    detail: { opinionPromulgate: opinion, opinionPromulgateUser: 'Hoàng Nhật Minh' },
  },
  9006: {
    author: 'anna.b',
    steps: [step('signature', 'tung.mac', 'rejected', { comment: 'Sai số liệu tại mục 2.' })],
  },
  9007: {
    author: 'tung.mac',
    steps: [step('review', 'quan.trinh', 'current'), step('signature', 'minh.hoang')],
    detail: { isChangeAssistant: true, leaderId: 1007 },
  },
  // phuong.do may still correct her comment.
  9008: {
    author: 'tung.mac',
    steps: [
      step('signature', 'phuong.do', 'done', {
        comment: 'Đồng ý, đề nghị triển khai ngay.',
        detail: { files: filesOfComment(9008, 'Góp ý chi tiết.pdf') },
      }),
      step('signature', 'minh.hoang', 'current'),
    ],
    detail: { isEditComment: true },
  },
  // This text has only a number and a title.
  9009: {
    author: 'tung.mac',
    facts: { content: '' },
    steps: [
      step('signature', 'ha.duong', 'current'),
      step('opinion', 'phuong.do', 'done', { comment: 'Không có ý kiến khác.' }),
    ],
    detail: { userInfo: null, signFinalEmp: null, registerNumberDocument: null },
  },

  9011: {
    author: 'anna.b',
    steps: [step('signature', 'phuong.do', 'current'), step('signature', 'minh.hoang')],
  },
  9012: {
    author: 'anna.b',
    steps: [step('signature', 'tung.mac', 'done'), step('signature', 'phuong.do', 'current')],
  },
  9013: {
    author: 'thuy.vu',
    steps: [
      step('signature', 'hoang.phan', 'done', { id: 101 }),
      step('signature', 'thuy.pham', 'current', { id: 102 }),
      step('signature', 'tung.mac', 'toCome', { id: 103 }),
    ],
  },
  // A `signLevel` of -1 means that signers may sign side by side.
  9014: {
    author: 'thuy.vu',
    steps: [
      step('signature', 'hoang.phan', 'done', { id: 111 }),
      step('signature', 'thuy.pham', 'current', { id: 112 }),
      step('signature', 'tung.mac', 'toCome', { id: 113 }),
      step('signature', 'ha.duong', 'toCome', { id: 114 }),
      step('signature', 'hung.dinh', 'toCome', { id: 115 }),
      step('signature', 'minh.hoang', 'toCome', { id: 116 }),
    ],
    detail: { signLevel: -1 },
  },
  9015: {
    author: 'mai.duong',
    steps: [
      step('flash', 'anna.b', 'done'),
      step('flash', 'tung.mac', 'done'),
      step('signature', 'hung.dinh', 'current'),
    ],
  },

  9021: {
    author: 'anna.b',
    steps: [
      step('signature', 'hung.dinh', 'current'),
      step('opinion', 'tung.mac', 'current', {
        id: 7,
        askedBy: personCalled('hung.dinh'),
        detail: { opinionFiles: filesOfComment(9021, 'So sánh hai phương án.pdf', 'Ảnh hiện trường.jpg') },
      }),
    ],
  },
  9022: {
    author: 'anna.b',
    facts: { typeId: 2 },
    sealStatus: 1,
    steps: [step('signature', 'minh.hoang', 'done'), step('promulgation', 'thuy.vu', 'current')],
    // The clerk still has to choose a book.
    detail: { registerNumberDocument: 15, code: 'KT', typeBookPromulgateId: null },
  },

  // This text is still a draft.
  9031: { author: 'anna.b', submittedAt: null, steps: [step('signature', 'tung.mac')] },
  // This text is of the most urgent kind, and nearly due.
  9032: {
    author: 'tung.mac',
    facts: { priorityId: 5 },
    minutesLeft: 90,
    steps: [step('review', 'quan.trinh', 'current'), step('signature', 'minh.hoang')],
  },
}

export const fixedTexts = (now: Date): PracticeText[] =>
  Object.entries(table).map(([number, { author, facts, steps, minutesLeft, ...differences }]) => {
    const id = Number(number)
    const createdAt = addMinutes(startOfDay(subDays(now, 1)), 8 * 60 - (id % 100))
    const signer = steps.findLast(({ kind }) => kind === 'signature')?.person ?? personCalled(author)
    const invented = inventFacts(chance('text', id), personCalled(author), signer)
    const hasEnd = steps.some(({ kind }) => kind === 'promulgation')
    const way = hasEnd ? steps : [...steps, step('promulgation', 'thuy.vu')]
    return {
      id,
      // By default, the text is neither urgent nor secret.
      facts: { ...invented, priorityId: 1, securityId: 1, ...facts },
      steps: way.map((each, index) => ({
        ...each,
        id: each.id || id * 10 + index,
        ...hoursOf(each, createdAt, index),
      })),
      createdAt,
      submittedAt: createdAt,
      dueAt: minutesLeft ? addMinutes(now, minutesLeft) : addDays(createdAt, 3),
      publisher: findUnit(201) as Unit,
      additions: [],
      isImportant: false,
      sealStatus: null,
      isWithdrawn: false,
      slaGroup: 1,
      isInTime: true,
      document: null,
      detail: {},
      ...differences,
    }
  })

function hoursOf({ state }: Step, createdAt: Date, index: number) {
  const receivedAt = addMinutes(createdAt, index * 60)
  return {
    receivedAt: state === 'toCome' ? null : receivedAt,
    actedAt: state === 'done' || state === 'rejected' ? addMinutes(receivedAt, 40) : null,
  }
}
