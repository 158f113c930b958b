import { addDays, startOfDay, subDays, subHours } from 'date-fns'
import { inventDocument } from './documents'
import { emptyReport, inventFacts, type MissionReport, type PracticeMission, type Verdict } from './missions'
import { personCalled } from './people'
import { findUnit, type Unit } from './units'

/** A mission with a fixed id. Values that aren't given here are invented. */
type FixedMission = Partial<PracticeMission>

const unitOf = (id: number) => findUnit(id) as Unit
const approved: Verdict = { isApproved: true, comment: 'Đồng ý với đề xuất của đơn vị.' }

/** Returns a document with the same code and title as in the lists of documents. */
const documentOf = (id: number, now: Date) => {
  const { code, title } = inventDocument(id, now)
  return { id, code, title }
}

/** Missions that one division has given to its department. No other missions are newer. */
const table = (now: Date): Readonly<Record<number, FixedMission>> => ({
  7: {
    name: 'Nâng cấp ứng dụng văn phòng điện tử trên thiết bị di động',
    assignedAt: subDays(now, 50),
    deadline: subDays(startOfDay(now), 1),
    performers: ['anna.b', 'chau.cong', 'uyen.pham', 'diem.do', 'loan.le', 'vinh.le'].map(personCalled),
    combinedUnits: [302, 303, 203].map(unitOf),
    isOnTime: true,
    frequency: [2, '3'],
    origin: {
      texts: ['Kết luận của Ban Tổng Giám đốc tại cuộc họp giao ban tháng 2'],
      files: [{ name: 'Kết luận giao ban.pdf', path: '/mission/7/origin/1' }],
      documents: [documentOf(5014, now)],
      resolutions: [
        { id: 0, code: '12/NQ-HĐQT', title: 'Nghị quyết về chuyển đổi số giai đoạn 2025 - 2030' },
      ],
    },
    files: [
      { name: 'Kế hoạch nhiệm vụ.pdf', path: '/mission/7/1' },
      { name: 'Phụ lục yêu cầu kỹ thuật.docx', path: '/mission/7/2' },
    ],
    references: [documentOf(5031, now), documentOf(5032, now)],
    reports: Array.from({ length: 45 }, (_, index) => reportOn(7, 45 - index, subHours(now, 5 + index * 24))),
    instructions: [
      {
        id: 73,
        author: personCalled('hung.dinh'),
        at: subDays(now, 1),
        content: 'Báo cáo tiến độ hằng ngày cho đến khi hoàn thành.',
      },
      {
        id: 72,
        author: personCalled('minh.hoang'),
        at: subDays(now, 4),
        content: 'Ưu tiên các chức năng phê duyệt trên điện thoại.',
      },
      {
        id: 71,
        author: personCalled('hung.dinh'),
        at: subDays(now, 9),
        content: 'Phối hợp với Phòng An ninh thông tin rà soát trước khi triển khai.',
      },
    ],
    parts: Array.from({ length: 25 }, (_, index) => ({
      name: `Đợt ${25 - index}: chuyển đổi nhóm chức năng số ${25 - index}`,
      performedBy: unitOf(301 + (index % 4)),
      deadline: addDays(startOfDay(now), 20 - index),
      status: index === 1 ? null : index < 5 ? 1 : index < 12 ? 2 : 4,
      done: index < 5 ? null : 'Đã hoàn thành phân tích yêu cầu và thiết kế giao diện',
    })),
  },
  8: {
    name: 'Xây dựng kho dữ liệu dùng chung, kết nối với các hệ thống lõi, thẻ, ngân hàng số và quản trị rủi ro của toàn ngân hàng, phục vụ báo cáo điều hành và phân tích hành vi khách hàng theo thời gian thực',
    status: 7,
    performers: [personCalled('anna.b')],
    reports: [
      {
        ...reportOn(8, 1, subDays(now, 1)),
        status: 7,
        period: null,
        reason: 'Nhà thầu bàn giao thiết bị chậm.',
        difficulties: 'Chưa đủ hạ tầng để kiểm thử.',
        proposal: 'Gia hạn thêm hai tuần.',
        newDeadline: addDays(startOfDay(now), 17),
        byPerformers: approved,
      },
    ],
  },
  9: {
    name: 'Chuẩn hóa danh mục thiết bị đầu cuối',
    isTransferred: true,
    deadline: subDays(startOfDay(now), 3),
  },
  10: {
    name: 'Rà soát bản quyền phần mềm',
    isBare: true,
    status: 1,
    origin: { texts: [], files: [], documents: [], resolutions: [] },
  },
})

/** All reports but the newest are approved. */
const reportOn = (missionId: number, number: number, at: Date): MissionReport => ({
  ...emptyReport,
  id: missionId * 1000 + number,
  author: personCalled('anna.b'),
  at,
  period: 1 + Math.min(3, Math.floor(number / 12)),
  done: `Đã hoàn thành đầu việc số ${number} theo kế hoạch`,
  doing: 'Đang kiểm thử cùng người dùng của các khối',
  byPerformers: number === 45 || missionId === 8 ? null : approved,
  byAssigners: number === 45 || missionId === 8 ? null : approved,
})

export const fixedMissions = (now: Date) =>
  Object.entries(table(now)).map(([number, differences]): PracticeMission => {
    const id = Number(number)
    const facts = {
      name: '',
      typeId: 7,
      assigner: personCalled('hung.dinh'),
      assignedBy: unitOf(300),
      performedBy: unitOf(301),
      assignedAt: subDays(now, 1),
    }
    const more = { deadline: addDays(startOfDay(now), 3), status: 2, endedAt: null } as const
    return { ...inventFacts(id, facts), ...more, id, reports: [], instructions: [], ...differences }
  })
