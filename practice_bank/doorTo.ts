import type { PreparedReply, RecordedRequest } from './ControlDoor'
import { crashAddress } from './crashes'

/** How tests speak to the control door of a practice bank. It need not run yet: the address is read with each call. */
export function doorTo(bank: () => { readonly origin: string }) {
  const call = async (name: string, body?: unknown) => {
    const options = body === undefined ? {} : { method: 'POST', body: JSON.stringify(body) }
    const reply = await fetch(`${bank().origin}/practice/${name}`, options)
    if (!reply.ok) throw new Error(`/practice/${name} answered ${reply.status}: ${await reply.text()}`)
    return reply.json()
  }
  const requests = (path = ''): Promise<RecordedRequest[]> =>
    call(`requests?${new URLSearchParams({ path })}`)
  return {
    /**
     * What the bank was asked since the test began, oldest first. A request that nothing else has proved to be
     * there is waited for: `await expect.poll(() => app.requests(path)).toHaveLength(1)`.
     */
    requests,

    /** What these requests said. */
    bodies: async <Body>(path: string) => (await requests(path)).map(({ body }) => body as Body),

    /** How the bank answers the next call of a path. */
    replies: (reply: PreparedReply) => call('replies', reply),

    /** The bank does what the next call of this path wants, and nobody hears of it. */
    loseAnswer: (path: string) => call('replies', { path, afterWork: true, isLost: true }),

    /** A push message to the open page. */
    push: (data: unknown) => call('push', { data }),

    /** Something to sign or to seal, begun elsewhere `age` seconds ago. Its push message goes to the open page. */
    requestVerification: (request: RequestedVerification) => call('verification', request),

    /** For the setting CRASH_REPORTS of a page whose errors `crashes` gives. */
    crashAddress: () => crashAddress(bank().origin),
    crashes: (): Promise<unknown[]> => call('crashes'),

    /** The person has a new password from now on. */
    changePassword: (userName: string, password: string) => call('password', { userName, password }),

    /** The requests so far, and the replies that nobody has asked for. The bank itself stays as it is. */
    forget: () => call('forget', {}),

    /** The first state again. */
    reset: () => call('reset', {}),
  }
}

interface RequestedVerification {
  readonly userName: string
  readonly kind: 'sign' | 'seal' | 'cloud'
  readonly isMultiSign?: boolean
  readonly age?: number
}
