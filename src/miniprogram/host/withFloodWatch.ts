import type { OpenScriptContext } from '../../platform/scriptContext'

/** For how long a script may keep everything else waiting, in milliseconds. */
const patience = 3000

/**
 * Hears of a script that sends messages without pause: they leave no time for anything else, such as timers, replies of
 * the bank and the sign-out. Frames don't tell, since browsers may go on drawing.
 */
export const withFloodWatch =
  (open: OpenScriptContext, onFlood: () => void): OpenScriptContext =>
  (onPost) => {
    let isWaiting = false
    let waited = 0
    let heardAt = 0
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
        })
      }
      onPost(data, type)
    })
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
