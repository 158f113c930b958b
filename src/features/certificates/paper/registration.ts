import { addDays, subDays } from 'date-fns'
import { bankNow, formatDate } from '../../../models/dates'
import type { PaperPicture, PaperRegistration } from '../../../services/certificates/DeviceKeyRepository'
import type { DescribedDevice } from '../../../services/certificates/describedDevice'
import type { IdentityOcrData } from '../../../services/certificates/IdentityOcrData'
import type { CertificateHolder } from '../../../services/certificates/RemoteCaRepository'
import type { Fault, Faults } from '../../../shared/forms/faults'
import { idPaperTypes } from '../idPaperTypes'
import { parseIdentityDate } from './parseIdentityDate'

/** The future owner of the certificate. The values come from the paper, and people correct and complete them. */
export interface Registration {
  /** The number on the paper. People can't correct it by hand. */
  readonly personalId: string
  readonly idPaperType: string
  readonly issueDate: Date | null
  readonly expiryDate: Date | null
  readonly birthDate: Date | null
  readonly sex: 'MALE' | 'FEMALE'
  readonly name: string
  readonly address: string
  readonly phone: string
  readonly email: string
}

/** Converts what the bank has read from a paper to the values of the form. */
export function readPaper(paper: IdentityOcrData): Omit<Registration, 'phone' | 'email'> {
  const kind = paper.cardType.toUpperCase()
  return {
    personalId: paper.idCard,
    idPaperType: idPaperTypes.findLast(({ code, read }) => code === kind || read === kind)?.code ?? 'CCCD',
    issueDate: parseIdentityDate(paper.issueDate),
    expiryDate: parseIdentityDate(paper.validDate),
    birthDate: parseIdentityDate(paper.birthDay),
    sex: paper.gender.normalize().toLowerCase().includes('nữ') ? 'FEMALE' : 'MALE',
    name: asWritten(paper.name),
    address: paper.recentLocation.replaceAll('\n', ' '),
  }
}

/** Returns the name in capitals, as on papers. Accents that were typed separately are joined with their letters. */
export const asWritten = (name: string) => name.normalize().toUpperCase()

/** Only Intrust requires a phone number and an e-mail address. */
export const faultsFor =
  (isForIntrust: boolean) =>
  (values: Registration): Faults<Registration> => {
    const name = asWritten(values.name).trim()
    const address = values.address.trim()
    const email = values.email.trim()
    return {
      issueDate: !values.issueDate && ['date_valid', 'not_empty'],
      expiryDate: !values.expiryDate && ['date_expire', 'not_empty'],
      birthDate: !values.birthDate && ['birth_day', 'not_empty'],
      name: !(name.length <= 50 && /^[\p{L}\d?\s]+$/u.test(name)) && ['full_name', 'input_invalid_format'],
      address: !(address && address.length <= 100) && ['address', 'input_invalid_format'],
      phone: faultIn(values.phone, 'phone_number', isForIntrust, (phone) => /^\+?\d{10,12}$/.test(phone)),
      email: faultIn(email, 'email', isForIntrust, (text) => text.length <= 50 && emailPattern.test(text)),
    }
  }

function faultIn(
  text: string,
  label: 'phone_number' | 'email',
  isRequired: boolean,
  isRight: (text: string) => boolean,
): Fault | false {
  if (text === '') return isRequired && [label, 'not_empty']
  return !isRight(text) && [label, 'input_invalid_format']
}

const emailPattern = /^[\w.-]+@([\w-]+\.)+[\w-]{2,4}$/

export const holderOf = (values: Registration): CertificateHolder => ({
  authorizationEmail: values.email.trim(),
  authorizationMobileNo: values.phone,
  location: values.address.trim(),
  personalId: values.personalId,
  personalName: asWritten(values.name).trim(),
})

/** Returns the request to Intrust, with both pictures in Base64. */
export function paperRegistration(
  values: Registration,
  deviceInfo: DescribedDevice,
  { frontImage, backImage }: { readonly frontImage: string; readonly backImage: string },
): PaperRegistration {
  const { personalId, personalName, authorizationMobileNo, authorizationEmail, location } = holderOf(values)
  const dayOf = (day: Date | null) => (day ? formatDate('dd/MM/yyyy', day) : '')
  const picture = (fileBase64: string, fileType: string, fileName: string): PaperPicture => ({
    fileBase64,
    fileType,
    customerIdentifyNumber: personalId,
    fileName,
  })
  // Phones send a different type for the back. Tablets have always sent the same type for both sides.
  const typeOfBack = deviceInfo.type === 'Tablet' ? 'GCT.png' : 'GCT2.png'
  return {
    personalId,
    personalName,
    authorizationMobileNo,
    authorizationEmail,
    country: 'VN',
    location,
    idPaperType: values.idPaperType,
    sex: values.sex,
    birthDay: dayOf(values.birthDate),
    issuedDateId: dayOf(values.issueDate),
    expiredDateId: dayOf(values.expiryDate),
    deviceInfo,
    ecmRequest: {
      fileContents: [picture(frontImage, 'GCT.png', 'GCT.png'), picture(backImage, typeOfBack, 'GCT2.png')],
    },
  }
}

export const dayLimits = () => {
  const today = bankNow()
  return { yesterday: subDays(today, 1), today, tomorrow: addDays(today, 1) }
}
