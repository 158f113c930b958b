import type { OpenScriptContext } from '../../platform/scriptContext'

/** For how long a script may keep everything else waiting, in milliseconds. */
const patience = 3000

/**
 * How much of the page's time it may take before it has left the page alone for so long, in milliseconds. What is over
 * `soon` keeps nobody waiting, even if more follows at once: a slow phone has much to do with a chart that moves.
 */
const most = { busy: 8000, free: 2000 }
const soon = 300

/**
 * Hears of a script that sends messages without pause: they leave no time for anything else, such as timers, replies of
 * the bank and the sign-out. Frames don't tell, since browsers may go on drawing. It hears of few messages, too, when
 * they keep the page busy for eight of ten seconds.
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
      // A device that has slept counts for little.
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

/** Is told since when the page was busy with messages, and adds what drawing their changes takes. */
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
    // Here, too, a device may have slept.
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

/** Unlike a timer it also comes in time while the window is hidden. */
function whenOthersHadTheirTurn(run: () => void) {
  const { port1, port2 } = new MessageChannel()
  port1.onmessage = () => {
    port1.close()
    run()
  }
  port2.postMessage(null)
}
