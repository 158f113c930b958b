import type { PreparedReply, RecordedRequest } from './ControlDoor'
import { crashAddress } from './crashes'

/**
 * Calls the control door of a practice bank from a test. The bank may start later, because its address is read for each
 * call.
 */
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
     * Returns the requests since the test began, oldest first. If nothing on the page shows that a request has arrived,
     * wait for it: `await expect.poll(() => app.requests(path)).toHaveLength(1)`.
     */
    requests,

    bodies: async <Body>(path: string) => (await requests(path)).map(({ body }) => body as Body),

    replies: (reply: PreparedReply) => call('replies', reply),

    /** The bank carries out the next call of this path, but its answer gets lost. */
    loseAnswer: (path: string) => call('replies', { path, afterWork: true, isLost: true }),

    push: (data: unknown) => call('push', { data }),

    /**
     * Acts as if the person had begun to sign or seal in another application, `age` seconds ago. The open page gets a
     * push message about it.
     */
    requestVerification: (request: RequestedVerification) => call('verification', request),

    /** The value of the setting CRASH_REPORTS with which a page sends its errors here. `crashes` returns them. */
    crashAddress: () => crashAddress(bank().origin),
    crashes: (): Promise<unknown[]> => call('crashes'),

    changePassword: (userName: string, password: string) => call('password', { userName, password }),

    /** Drops recorded requests and unused replies. The data of the bank stay as they are. */
    forget: () => call('forget', {}),

    /** Returns the whole bank to its first state. */
    reset: () => call('reset', {}),
  }
}

interface RequestedVerification {
  readonly userName: string
  readonly kind: 'sign' | 'seal' | 'cloud'
  readonly isMultiSign?: boolean
  readonly age?: number
}
