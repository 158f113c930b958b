/** The session has ended, or nobody waits for the answer any more: there is nothing to tell. */
export const isCancelled = (error: unknown) => error instanceof DOMException && error.name === 'AbortError'
