import { removeVietnameseDiacritics } from '../../src/models/diacritics'
import { contactRecord } from '../records'
import type { Person } from './Person'

/** The job whose holders have a golden card. */
export const goldenJob = 'TGD01'

/** The content of a person's e-card. Null if the person has none. */
export function ecardOf(person: Person) {
  const { fullName, position, unit, userName, mobile, email, id } = person
  const special = specialCards[userName]
  if (special === null) return null
  return {
    hoTen: fullName,
    hoTenEn: removeVietnameseDiacritics(fullName),
    soDienThoai: mobile,
    soDienThoaiToChuc: contactRecord(person).workPhone,
    soMayLe: `${id % 1000}`.padStart(3, '0'),
    email,
    diaChi: 'Tòa nhà Orsa, số 1 phố Hoa Ban, Hà Nội',
    diaChiEn: 'Orsa Building, 1 Hoa Ban Street, Hanoi',
    urlWebsite: 'https://www.orsa.example',
    chucDanh: position,
    chucDanhEn: englishPositions[position] ?? '',
    tenDonvi: unit.name,
    tenDonviEn: englishUnits[unit.id] ?? '',
    jobCode: `CV${unit.id}`,
    ...special,
  }
}

const specialCards: Readonly<Record<string, object | null>> = {
  'minh.hoang': { jobCode: goldenJob },
  'tung.mac': { hoTenEn: '', chucDanhEn: '', tenDonviEn: '', diaChiEn: '' },
  'thuy.vu': { soDienThoaiToChuc: '' },
  'son.vo.amc': { urlWebsite: 'javascript:alert(1)' },
  'yen.chu': null,
}

/** Only the positions of `practicePeople` are translated. */
const englishPositions: Readonly<Record<string, string>> = {
  'Tổng Giám đốc': 'General Director',
  'Phó Tổng Giám đốc': 'Deputy General Director',
  'Trợ lý Tổng Giám đốc': 'Assistant to the General Director',
  'Giám đốc Khối': 'Division Director',
  'Trợ lý Giám đốc Khối': 'Assistant to the Division Director',
  'Văn thư tổng hợp': 'Records Clerk',
  'Chuyên viên phân tích nghiệp vụ': 'Business Analyst',
  'Chuyên viên kiểm thử': 'Tester',
  'Chuyên viên lễ tân': 'Receptionist',
  'Chuyên viên chế độ': 'Benefits Officer',
  'Chuyên viên thư ký': 'Secretary',
  'Chuyên viên thư ký lãnh đạo': 'Executive Secretary',
  'Chuyên viên môi giới': 'Broker',
  'Chuyên viên bồi thường': 'Claims Officer',
  'Chuyên viên xử lý nợ': 'Debt Settlement Officer',
  'Chuyên viên cao cấp phụ trách giám sát thi công và nghiệm thu công trình':
    'Senior Officer for the Supervision and Acceptance of Construction Works',
}

const englishUnits: Readonly<Record<number, string>> = {
  100: 'Executive Board',
  201: 'Administration Department',
  203: 'Department of Construction Investment and Central Procurement',
  300: 'Information Technology Division',
  301: 'Application Development Department',
  802: 'Compensation and Benefits Department',
  2401: 'Orsa Insurance',
  2402: 'Orsa Asset Management',
  2403: 'Orsa Securities',
}
