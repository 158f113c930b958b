import { type Call, type Calls, envelope, Refusal, Reply } from '../Call'
import {
  addBankCertificate,
  certificatesOf,
  cloudDevicesOf,
  findCertificate,
  holderOf,
  type PracticeCertificate,
  validToOf,
} from '../certificates'
import type { Person } from '../data/Person'
import { dayOf } from '../dates'
import { deviceOf } from './device'

/** Lists the certificates of all authorities, and registers those of the bank's own authority. */
export const certificateCalls: Calls = {
  'sign-remote-ca/v1.0/get-certificate-v1': ({ bank, person, session }) => {
    const own = certificatesOf(bank, person)
    const of = (wanted: PracticeCertificate['authority']) =>
      own
        .filter(({ authority }) => authority === wanted)
        .map((certificate) => certificateRecord(person, certificate))
    return {
      cerOrsaCAInfo: of('bank'),
      cerVTCloudCAInfoSummary: {
        cerVtCloudCAInfo: of('cloud'),
        deviceInfo: cloudDevicesOf(bank, person).map(({ id, cloudId, name, deviceId, registeredAt }) => ({
          id,
          deviceIdVT: cloudId,
          deviceName: name,
          createdDate: dayOf(registeredAt),
          deviceIdOrsa: deviceId,
          fcmToken: null,
          isCurrentDevice: deviceId === deviceOf(bank, session)?.deviceId,
          isInactive: false,
        })),
      },
      setCertIntrustCAInfo: of('intrust'),
    }
  },

  'sign-remote-ca/v1.0/certificate': ({ bank, person, body }: Call<CertificateRequest>) => {
    const { personalId, personalName, location, country } = body
    if (!personalId || !personalName || !location || country !== 'VN') {
      throw new Refusal('400', 'Thiếu thông tin đăng ký chứng thư')
    }
    addBankCertificate(bank, person)
  },

  /** Makes this certificate the default of its authority. */
  'sign-remote-ca/v1.0/update-certificate-default': ({
    bank,
    person,
    body,
  }: Call<{ certificateNumber: string }>) => {
    const chosen = findCertificate(bank, person, ({ number }) => number === body.certificateNumber)
    for (const each of certificatesOf(bank, person)) {
      if (each.authority === chosen.authority) each.isDefault = each === chosen
    }
  },
}

/** Reads identity papers. Whatever the pictures show, this returns the data of the signed-in person. */
export const paperCalls: Calls = {
  'file/v1.0/ocr-image': ({ person, body }: Call<{ frontImage: string; backImage: string }>) => {
    if (!body.frontImage || !body.backImage) throw new Refusal('400', 'Thiếu ảnh giấy tờ')
    const paper = {
      idCard: `0010${person.id}0${person.id}`,
      name: person.fullName,
      birthDay: person.birthDate.split('-').reverse().join('/'),
      gender: person.sex === 'female' ? 'Nữ' : 'Nam',
      nationality: 'Việt Nam',
      originLocation: person.birthPlace,
      recentLocation: `18 Lê Văn Lương\n${person.birthPlace}`,
      validDate: '05/03/2035',
      issueDate: '05/03/2022',
      cardType: 'CCCD',
    }
    return new Reply(envelope(JSON.stringify(paper)))
  },
}

interface CertificateRequest {
  readonly personalId: string
  readonly personalName: string
  readonly location: string
  readonly country: string
}

const suppliers = { bank: 'Orsa CA', cloud: 'Viettel Cloud CA', intrust: 'Intrust CA' }
const kinds = { bank: 'Remote CA', cloud: 'Viettel Cloud CA', intrust: 'Intrust CA' }

const certificateRecord = (person: Person, certificate: PracticeCertificate) => ({
  certificateNumber: certificate.number,
  validFrom: dayOf(certificate.validFrom),
  validTo: dayOf(validToOf(certificate)),
  supplier: suppliers[certificate.authority],
  simType: kinds[certificate.authority],
  certificateDefault: Number(certificate.isDefault),
  issuedTo: holderOf(person),
  caType: certificate.kind,
  caInfoId: certificate.caInfoId,
})
