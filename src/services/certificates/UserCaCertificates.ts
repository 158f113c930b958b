import { child, childOrEmpty, flag, int, list, named, optional, record, text } from '../../models/record'

export class UserCertModel extends record(
  'UserCertModel',
  {
    certificateNumber: text(),
    /** "2024-03-05" */
    validFrom: text(),
    validTo: text(),
    supplier: text(),
    /** Names the authority, such as "Viettel Cloud CA". "Remote CA" is the bank's own. */
    simType: text(),
    /** 1 for the default certificate. */
    certificateDefault: int(),
    issuedTo: text(),
    deviceId: optional(text()),
    deviceName: optional(text()),
    /** Only for Intrust: 1 for a person's own certificate, 2 for that of a person in an organisation. */
    caType: optional(int()),
    /** Only for Intrust: the id by which the certificate's devices are found. */
    caInfoId: optional(int()),
  },
  {
    prints: [
      'certificateNumber',
      'validFrom',
      'validTo',
      'supplier',
      'simType',
      'certificateDefault',
      'issuedTo',
    ],
  },
) {
  get isOfCloud() {
    return this.simType === 'Viettel Cloud CA'
  }

  get isDefault() {
    return this.certificateDefault === 1
  }
}

/** A device that is registered with Viettel Cloud CA. */
export class CloudCaDevice extends record('CloudCaDevice', {
  id: optional(int()),
  /** The authority's id for the device. */
  deviceIdVT: text(),
  deviceIdOrsa: optional(text()),
  deviceName: text(),
  /** "2024-03-05" */
  createdDate: text(),
  fcmToken: optional(text()),
  isCurrentDevice: flag(),
  isInactive: flag(),
}) {}

const certificates = list(child(UserCertModel))

class CloudCaSummary extends record('CloudCaSummary', {
  certificates: named('cerVtCloudCAInfo', certificates),
  devices: named('deviceInfo', list(child(CloudCaDevice))),
}) {}

/** The person's certificates, by the authority that issued them. */
export class UserCaCertificates extends record(
  'UserCaCertificates',
  {
    orsaCaCertificates: named('cerOrsaCAInfo', certificates),
    cloudCaSummary: named('cerVTCloudCAInfoSummary', childOrEmpty(CloudCaSummary)),
    intrustCaCertificates: named('setCertIntrustCAInfo', certificates),
  },
  {
    prepare: (json) => ({
      ...json,
      cerVTCloudCAInfoSummary: json.cerVTCloudCAInfoSummary ?? json.cerVTCloudCAInfo,
    }),
  },
) {
  /** The certificates of Intrust, the default ones first. */
  get intrust(): readonly UserCertModel[] {
    return this.intrustCaCertificates.toSorted((a, b) => Number(b.isDefault) - Number(a.isDefault))
  }

  /** All certificates, those of Viettel Cloud CA first. */
  get all(): readonly UserCertModel[] {
    const others = [...this.orsaCaCertificates, ...this.intrustCaCertificates]
    return [...this.cloudCaSummary.certificates, ...others].sort(
      (a, b) => Number(b.isOfCloud) - Number(a.isOfCloud),
    )
  }
}
