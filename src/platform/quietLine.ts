/** How many answers the page is waiting for. `request` counts them. */
export const line = { openRequests: 0 }

/** Waits until the page has loaded nothing for half a second, and isn't waiting for an answer. */
export async function quietLine() {
  do await halfSecondWithoutNews()
  while (line.openRequests > 0)
}

/** Waits until no request has ended for half a second. The browser doesn't report those that are still running. */
const halfSecondWithoutNews = () =>
  new Promise<void>((resolve) => {
    const done = () => {
      observer.disconnect()
      resolve()
    }
    let timer = setTimeout(done, 500)
    const observer = new PerformanceObserver(() => {
      clearTimeout(timer)
      timer = setTimeout(done, 500)
    })
    observer.observe({ type: 'resource' })
  })

/** Whether people have told their browser to save data. Many browsers don't pass this on. */
export const savesData = () =>
  (navigator as Navigator & { connection?: { saveData?: boolean } }).connection?.saveData === true
