import type { OpenScriptContext } from '../../platform/scriptContext'

/** How long a script may keep everything else waiting, in milliseconds. */
const patience = 3000

/**
 * The script has to end when the page was busy for `busy` milliseconds, and free for no more than `free` in between.
 * Work that takes less than `soon` counts as free time, because it keeps nobody waiting: on a slow phone, a moving
 * chart takes many such short steps.
 */
const most = { busy: 8000, free: 2000 }
const soon = 300

/**
 * Calls `onFlood` when a script sends messages without a pause. Such messages leave no time for anything else, such as
 * timers, replies of the bank and the sign-out. New frames don't prove that there is time, because browsers may go on
 * drawing. `onFlood` is also called when a few messages keep the page busy for eight of ten seconds.
 */
export const withFloodWatch =
  (open: OpenScriptContext, onFlood: () => void): OpenScriptContext =>
  (onPost) => {
    let isWaiting = false
    let waited = 0
    let heardAt = 0
    const pageWasBusy = watchShare(onFlood)
    return open((data, type) => {
      const now = performance.now()
      // Counts one second at most, because the device may have slept.
      waited = isWaiting ? waited + Math.min(now - heardAt, 1000) : 0
      heardAt = now
      if (waited > patience) return onFlood()
      if (!isWaiting) {
        isWaiting = true
        whenOthersHadTheirTurn(() => {
          isWaiting = false
          pageWasBusy(now)
        })
      }
      onPost(data, type)
    })
  }

/**
 * Returns a function to call after messages, with the time at which the work on them began. This function also counts
 * the time for drawing their changes. It calls `onFlood` if the page was busy for too long.
 */
function watchShare(onFlood: () => void) {
  let busy = 0
  let free = 0
  let countedUntil = 0
  let isDrawing = false
  const count = (since: number) => {
    const now = performance.now()
    const began = Math.max(since, countedUntil)
    free += (now - began < soon ? now : began) - countedUntil
    if (free > most.free) busy = free = 0
    // Counts half of `most.busy` at most, because the device may have slept.
    if (now - began >= soon) busy += Math.min(now - began, most.busy / 2)
    countedUntil = now
    if (busy >= most.busy) onFlood()
  }
  return (since: number) => {
    count(since)
    if (isDrawing) return
    isDrawing = true
    requestAnimationFrame(() => {
      const drawnSince = performance.now()
      whenOthersHadTheirTurn(() => {
        isDrawing = false
        count(drawnSince)
      })
    })
  }
}

/**
 * Runs the function after everything that is waiting now. Unlike a timer, this isn't delayed while the window is
 * hidden.
 */
function whenOthersHadTheirTurn(run: () => void) {
  const { port1, port2 } = new MessageChannel()
  port1.onmessage = () => {
    port1.close()
    run()
  }
  port2.postMessage(null)
}
