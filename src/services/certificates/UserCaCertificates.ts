import { child, childOrEmpty, int, list, named, optional, record, text } from '../../models/record'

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
    caType: optional(int()),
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
}

const certificates = list(child(UserCertModel))

export class CloudCaSummary extends record('CloudCaSummary', {
  certificates: named('cerVtCloudCAInfo', certificates),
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
  /** Those of the cloud first. */
  get all(): readonly UserCertModel[] {
    const others = [...this.orsaCaCertificates, ...this.intrustCaCertificates]
    return [...this.cloudCaSummary.certificates, ...others].sort(
      (a, b) => Number(b.isOfCloud) - Number(a.isOfCloud),
    )
  }
}
