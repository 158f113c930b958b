/** How many milliseconds people wait for a part of the application itself. */
export const patience = 30_000

/** For what can't be cancelled, such as the code of a page: fails when it takes longer. It may still come later. */
export function inTime<Result>(coming: Promise<Result>, milliseconds = patience): Promise<Result> {
  return new Promise((resolve, reject) => {
    const giveUp = () => reject(new DOMException(`Not there after ${milliseconds} ms`, 'TimeoutError'))
    const timer = setTimeout(giveUp, milliseconds)
    coming.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}
