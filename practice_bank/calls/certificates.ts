import { addYears, subMonths } from 'date-fns'
import { removeVietnameseDiacritics } from '../../src/models/diacritics'
import type { Calls } from '../Call'
import { dayOf } from '../dates'

export const certificateCalls: Calls = {
  /** The first two are of the bank's own authority, the third is of the cloud's. */
  'sign-remote-ca/v1.0/get-certificate-v1': ({ bank, person }) => {
    const certificates = Array.from({ length: person.certificates }, (_, index) => {
      const validFrom = subMonths(bank.now(), 3 + index * 4)
      const isOfCloud = index === 2
      return {
        certificateNumber: `54A${index + 1}C7D2E90F${person.id}`,
        validFrom: dayOf(validFrom),
        validTo: dayOf(addYears(validFrom, 2)),
        supplier: isOfCloud ? 'Viettel Cloud CA' : 'Orsa CA',
        simType: isOfCloud ? 'Viettel Cloud CA' : 'Remote CA',
        certificateDefault: Number(index === 0),
        issuedTo: removeVietnameseDiacritics(person.fullName).toUpperCase(),
        caInfoId: person.id * 10 + index,
      }
    })
    return {
      cerOrsaCAInfo: certificates.slice(0, 2),
      cerVTCloudCAInfoSummary: { cerVtCloudCAInfo: certificates.slice(2) },
    }
  },
}
