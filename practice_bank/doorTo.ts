import type { PreparedReply, RecordedRequest } from './ControlDoor'

/** How tests speak to the control door of a practice bank. It need not run yet: the address is read with each call. */
export function doorTo(bank: () => { readonly origin: string }) {
  const call = async (name: string, body?: unknown) => {
    const options = body === undefined ? {} : { method: 'POST', body: JSON.stringify(body) }
    const reply = await fetch(`${bank().origin}/practice/${name}`, options)
    if (!reply.ok) throw new Error(`/practice/${name} answered ${reply.status}: ${await reply.text()}`)
    return reply.json()
  }
  return {
    /**
     * What the bank was asked since the test began, oldest first. A request that nothing else has proved to be
     * there is waited for: `await expect.poll(() => app.requests(path)).toHaveLength(1)`.
     */
    requests: (path = ''): Promise<RecordedRequest[]> => call(`requests?${new URLSearchParams({ path })}`),

    /** How the bank answers the next call of a path. */
    replies: (reply: PreparedReply) => call('replies', reply),

    /** A push message to the open page. */
    push: (data: unknown) => call('push', { data }),

    /** The requests so far, and the replies that nobody has asked for. The bank itself stays as it is. */
    forget: () => call('forget', {}),

    /** The first state again. */
    reset: () => call('reset', {}),
  }
}
