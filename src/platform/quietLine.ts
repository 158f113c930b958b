/** Waits until the page has loaded nothing for half a second. */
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

/** Whether people have told their browser to save data. Many browsers don't pass this on. */
export const savesData = () =>
  (navigator as Navigator & { connection?: { saveData?: boolean } }).connection?.saveData === true
