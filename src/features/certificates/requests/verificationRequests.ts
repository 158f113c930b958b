import { DeviceKeyRepository } from '../../../services/certificates/DeviceKeyRepository'
import type { SignChallenge } from '../../../services/certificates/SignChallenge'
import { PagedList } from '../../../state/PagedList'
import { perSession } from '../../../state/Session'

/** What was to be signed or sealed, by how it stands: one of `statusCodes`. */
export const verificationRequests = perSession(
  () =>
    new PagedList<SignChallenge, number>({
      load: (page, status, signal) => new DeviceKeyRepository().getRequests(page, status, signal),
      idOf: ({ traceId }) => traceId,
      keyOf: (status) => `${status}`,
    }),
)

/** How the services number the states, in the order of the tabs. */
export const statusCodes = { wait: 0, accepted: 1, reject: 2, overdue: 3 } as const
