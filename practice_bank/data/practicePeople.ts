import type { Sex } from './names'
import type { Traits } from './Person'
import type { RoleCode } from './roles'

/** The password of everybody in the practice bank. */
export const practicePassword = 'practice'

/** A person for trying out the application. Traits that aren't given are the usual ones. */
export interface PracticePerson extends Partial<Traits> {
  readonly id: number
  /** With the realm: "member\nam.le". */
  readonly userName: string
  /** Describes the person on the try-out page. */
  readonly who: string
  readonly fullName: string
  readonly sex: Sex
  readonly position: string
  readonly unitId: number
  /** Roles without a unit are held in the person's own unit. */
  readonly roles: readonly (RoleCode | readonly [RoleCode, unitId: number])[]
}

export const isPracticePerson = ({ id }: { id: number }) => practicePeople.some((person) => person.id === id)

/** There is one for each role, and for each case that the application treats differently. */
export const practicePeople: readonly PracticePerson[] = [
  {
    id: 1001,
    userName: 'anna.b',
    who: 'a member of staff (nv)',
    fullName: 'Bạch An Na',
    sex: 'female',
    position: 'Chuyên viên phân tích nghiệp vụ',
    unitId: 301,
    roles: ['NV'],
    certificates: 1,
    caSimPhoneNumber: '0540001001',
  },
  {
    id: 1002,
    userName: 'thuy.vu',
    who: 'a clerk (vt) of two units, without a picture',
    fullName: 'Vũ Thị Thu Thủy',
    sex: 'female',
    position: 'Văn thư tổng hợp',
    unitId: 201,
    roles: ['VT', ['VT', 301]],
    hasPicture: false,
  },
  {
    id: 1003,
    userName: 'quan.trinh',
    who: 'an assistant (tl) of two leaders, one of them in the top management',
    fullName: 'Trịnh Minh Quân',
    sex: 'male',
    position: 'Trợ lý Tổng Giám đốc',
    unitId: 100,
    roles: ['TL'],
    leaderIds: [1007, 1008],
    certificates: 1,
  },
  {
    id: 1004,
    userName: 'hanh.ta',
    who: 'a clerk who also assists a leader (vt and tl)',
    fullName: 'Tạ Thị Mỹ Hạnh',
    sex: 'female',
    position: 'Trợ lý Giám đốc Khối',
    unitId: 300,
    roles: ['VT', 'TL'],
    leaderIds: [1005],
  },
  {
    id: 1005,
    userName: 'hung.dinh',
    who: 'a leader (lddv) with an assistant',
    fullName: 'Đinh Quang Hùng',
    sex: 'male',
    position: 'Giám đốc Khối',
    unitId: 300,
    roles: ['LDDV'],
    certificates: 3,
  },
  {
    id: 1006,
    userName: 'tung.mac',
    who: 'a head of unit (ttdv) without assistants',
    fullName: 'Mạc Thanh Tùng',
    sex: 'male',
    position: 'Trưởng phòng',
    unitId: 301,
    roles: ['TTDV'],
    certificates: 1,
  },
  {
    id: 1007,
    userName: 'minh.hoang',
    who: 'the general director, of the top management (TGD)',
    fullName: 'Hoàng Nhật Minh',
    sex: 'male',
    position: 'Tổng Giám đốc',
    unitId: 100,
    roles: ['LDDV'],
    certificates: 3,
    canApproveAll: true,
  },
  {
    id: 1008,
    userName: 'phuong.do',
    who: 'a deputy who signs by authorisation (SIGN_UQ) and may sign a whole list at once',
    fullName: 'Đỗ Lan Phương',
    sex: 'female',
    position: 'Phó Tổng Giám đốc',
    unitId: 100,
    roles: ['LDDV'],
    certificates: 1,
    canApproveAll: true,
  },
  {
    id: 1009,
    userName: 'khanh.cao',
    who: 'keeps the meeting schedule (qllh)',
    fullName: 'Cao Gia Khánh',
    sex: 'male',
    position: 'Chuyên viên lễ tân',
    unitId: 201,
    roles: ['NV', 'QLLH'],
  },
  {
    id: 1010,
    userName: 'tam.ly',
    who: 'keeps the schedule of work and vacation (QLL_VACATION_WORK)',
    fullName: 'Lý Thanh Tâm',
    sex: 'male',
    position: 'Chuyên viên chế độ',
    unitId: 802,
    roles: ['NV', 'QLL_VACATION_WORK'],
  },
  {
    id: 1011,
    userName: 'mai.duong',
    who: 'sees the schedule of work and vacation (QLL_VIEW_VACATION_WORK)',
    fullName: 'Dương Tuyết Mai',
    sex: 'female',
    position: 'Chuyên viên thư ký',
    unitId: 201,
    roles: ['NV', 'QLL_VIEW_VACATION_WORK'],
  },
  {
    id: 1012,
    userName: 'yen.chu',
    who: 'works in a branch, outside unit 8497',
    fullName: 'Chu Hải Yến',
    sex: 'female',
    position: 'Chuyên viên tín dụng',
    unitId: 8515,
    roles: ['NV'],
  },
  {
    id: 1013,
    userName: 'member\\nam.le',
    who: 'an account of the realm "member"',
    fullName: 'Lê Hoài Nam',
    sex: 'male',
    position: 'Chuyên viên môi giới',
    unitId: 2403,
    roles: ['NV'],
  },
  {
    id: 1014,
    userName: 'lan.tran.mic',
    who: 'an account of the insurance company',
    fullName: 'Trần Hương Lan',
    sex: 'female',
    position: 'Chuyên viên bồi thường',
    unitId: 2401,
    roles: ['NV'],
  },
  {
    id: 1015,
    userName: 'son.vo.amc',
    who: 'an account of the asset management company',
    fullName: 'Võ Thái Sơn',
    sex: 'male',
    position: 'Chuyên viên xử lý nợ',
    unitId: 2402,
    roles: ['NV'],
  },
  {
    id: 1016,
    userName: 'chau.cong',
    who: 'a very long name, without phone, mail and picture',
    fullName: 'Công Tằng Tôn Nữ Thị Hoàng Nguyệt Minh Châu',
    sex: 'female',
    position: 'Chuyên viên cao cấp phụ trách giám sát thi công và nghiệm thu công trình',
    unitId: 203,
    roles: ['NV'],
    mobile: '',
    email: '',
    hasPicture: false,
  },
  {
    id: 1017,
    userName: 'khoa.dang',
    who: 'locked: the sign-in is refused',
    fullName: 'Đặng Đăng Khoa',
    sex: 'male',
    position: 'Chuyên viên kiểm thử',
    unitId: 301,
    roles: ['NV'],
    isLocked: true,
  },
  {
    id: 1018,
    userName: 'long.khuat',
    who: 'both keeps and sees the schedule of work and vacation',
    fullName: 'Khuất Duy Long',
    sex: 'male',
    position: 'Chuyên viên thư ký lãnh đạo',
    unitId: 802,
    roles: ['NV', 'QLL_VACATION_WORK', 'QLL_VIEW_VACATION_WORK'],
    isNewcomer: true,
  },
]
