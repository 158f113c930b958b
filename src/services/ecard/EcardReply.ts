import { child, int, optional, record, text, unwritten } from '../../models/record'

/** The text on a person's electronic business card. Some values also come in English. */
export class EcardEmployee extends record('EcardEmployee', {
  hoTen: text(),
  hoTenEn: text(),
  /** The mobile number. */
  soDienThoai: text(),
  /** The number of the office, and the extension for it. */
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
  /** The contents of the card's QR code, with the mobile number and without it. */
  url: text(),
  urlHiddenPhone: text(),
  /** How many seconds both codes are valid. */
  expiredTime: optional(int()),
  ecard: child(EcardInfo),
  /** The person's user name. The service doesn't send it. */
  userName: unwritten(text()),
}) {}

export class EcardReply extends record('EcardReply', {
  timestamp: text(),
  soaErrorCode: optional(int()),
  message: text(),
  data: child(EcardData),
}) {}
