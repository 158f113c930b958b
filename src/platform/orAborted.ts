/**
 * Rejects as soon as the signal is aborted. Use it for what can't receive the signal itself, such as another thread.
 */
export function orAborted<Result>(coming: Promise<Result>, signal?: AbortSignal | null): Promise<Result> {
  return new Promise((resolve, reject) => {
    const giveUp = () => reject(signal?.reason)
    if (signal?.aborted) giveUp()
    signal?.addEventListener('abort', giveUp, { once: true })
    coming.then(resolve, reject).finally(() => signal?.removeEventListener('abort', giveUp))
  })
}
