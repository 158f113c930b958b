import { child, int, optional, record, text, unwritten } from '../../models/record'

/** What stands on somebody's electronic business card. Some texts have a twin in English. */
export class EcardEmployee extends record('EcardEmployee', {
  hoTen: text(),
  hoTenEn: text(),
  /** The mobile number. */
  soDienThoai: text(),
  /** The number of the office, and the extension behind it. */
  soDienThoaiToChuc: text(),
  soMayLe: text(),
  email: text(),
  diaChi: text(),
  diaChiEn: text(),
  urlWebsite: text(),
  chucDanh: text(),
  chucDanhEn: text(),
  tenDonvi: text(),
  tenDonviEn: text(),
  jobCode: text(),
}) {}

class EcardInfo extends record('EcardInfo', { employee: child(EcardEmployee) }) {}

export class EcardData extends record('EcardData', {
  /** What its code says, with the mobile number and without it. */
  url: text(),
  urlHiddenPhone: text(),
  /** For how many seconds both are valid. */
  expiredTime: optional(int()),
  ecard: child(EcardInfo),
  /** Whose card it is: the service doesn't say. */
  userName: unwritten(text()),
}) {}

export class EcardReply extends record('EcardReply', {
  timestamp: text(),
  soaErrorCode: optional(int()),
  message: text(),
  data: child(EcardData),
}) {}
