/** Waits until nothing has come to the page for half a second: no answer, no script, no picture. */
export const quietLine = () =>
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

/** People can tell their browser to fetch only what they need. Many browsers don't pass it on. */
export const savesData = () =>
  (navigator as Navigator & { connection?: { saveData?: boolean } }).connection?.saveData === true
