/**
 * Whether a call failed only because the session has ended or nobody needs the answer any more. Don't show such errors.
 */
export const isCancelled = (error: unknown) => error instanceof DOMException && error.name === 'AbortError'
