/** What can't hear of the signal itself, such as another thread, isn't waited for any longer. */
export function orAborted<Result>(coming: Promise<Result>, signal?: AbortSignal | null): Promise<Result> {
  return new Promise((resolve, reject) => {
    const giveUp = () => reject(signal?.reason)
    if (signal?.aborted) giveUp()
    signal?.addEventListener('abort', giveUp, { once: true })
    coming.then(resolve, reject).finally(() => signal?.removeEventListener('abort', giveUp))
  })
}
