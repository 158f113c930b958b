import { DeviceKeyRepository } from '../../../services/certificates/DeviceKeyRepository'
import type { SignChallenge } from '../../../services/certificates/SignChallenge'
import { PagedList } from '../../../state/PagedList'
import { perSession } from '../../../state/Session'

/** The requests to sign or seal. There is a list for each of the `statusCodes`. */
export const verificationRequests = perSession(
  () =>
    new PagedList<SignChallenge, number>({
      load: (page, status, signal) => new DeviceKeyRepository().getRequests(page, status, signal),
      idOf: ({ traceId }) => traceId,
      keyOf: (status) => `${status}`,
    }),
)

/** The services' codes for the statuses. The tabs have the same order. */
export const statusCodes = { wait: 0, accepted: 1, reject: 2, overdue: 3 } as const
