import { child, childOrEmpty, flag, int, list, named, optional, record, text } from '../../models/record'

/** A certificate to sign with. */
export class UserCertModel extends record(
  'UserCertModel',
  {
    certificateNumber: text(),
    /** "2024-03-05" */
    validFrom: text(),
    validTo: text(),
    supplier: text(),
    /** The kind of authority: "Remote CA" is the bank's own, "Viettel Cloud CA" the cloud's. */
    simType: text(),
    /** 1 for the one that is used unless another is chosen. */
    certificateDefault: int(),
    issuedTo: text(),
    deviceId: optional(text()),
    deviceName: optional(text()),
    /** Of Intrust: 1 is a person's own, 2 one of a person in an organisation. */
    caType: optional(int()),
    /** Of Intrust: names it among the registered devices. */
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

/** A device that is registered with the cloud's authority. */
export class CloudCaDevice extends record('CloudCaDevice', {
  id: optional(int()),
  /** Under which the authority's component knows it. */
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
  /** Those of Intrust, the default ones first. */
  get intrust(): readonly UserCertModel[] {
    return this.intrustCaCertificates.toSorted((a, b) => Number(b.isDefault) - Number(a.isDefault))
  }

  /** Those of the cloud first. */
  get all(): readonly UserCertModel[] {
    const others = [...this.orsaCaCertificates, ...this.intrustCaCertificates]
    return [...this.cloudCaSummary.certificates, ...others].sort(
      (a, b) => Number(b.isOfCloud) - Number(a.isOfCloud),
    )
  }
}
