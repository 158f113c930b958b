/** How long to wait for a file of the application itself, such as a script or the translations, in milliseconds. */
export const patience = 30_000

/**
 * Rejects if the promise takes too long. Use it for what can't be cancelled, such as loading the code of a page. The
 * promise itself may still settle later.
 */
export function inTime<Result>(coming: Promise<Result>, milliseconds = patience): Promise<Result> {
  return new Promise((resolve, reject) => {
    const giveUp = () => reject(new DOMException(`Not there after ${milliseconds} ms`, 'TimeoutError'))
    const timer = setTimeout(giveUp, milliseconds)
    coming.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}
