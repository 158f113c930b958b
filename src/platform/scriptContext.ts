import { envValue } from './configuration'
import { inTime } from './inTime'

/**
 * Runs scripts of others apart from the application: they share nothing with it, and reach neither the network
 * nor what the device stores. All they can do is post texts.
 */
export interface ScriptContext {
  /** Runs a whole script. What it declares is there for the next one. */
  evaluate(script: string): Promise<void>
  /** Calls a global function of the scripts, with JSON values. Nobody hears what it returns. */
  invoke(name: string, ...given: readonly unknown[]): void
  release(): void
}

/** `onPost` hears what the scripts hand to their global function `postMessage`. */
export type OpenScriptContext = (onPost: (data: string, type?: string) => void) => Promise<ScriptContext>

/**
 * Begins the frame of the next context while the code for it is on its way: browsers take long for one. Where that
 * doesn't come the frame goes, too: it may show an error.
 */
export async function withFrameReady<Code>(code: Promise<Code>) {
  waiting ??= makeFrame()
  try {
    return await code
  } catch (error) {
    waiting?.frame.remove()
    waiting = null
    throw error
  }
}

let waiting: ReturnType<typeof makeFrame> | null = null

function makeFrame() {
  const frame = Object.assign(document.createElement('iframe'), { src: 'script-frame.html', hidden: true })
  frame.sandbox.add('allow-scripts')
  const loaded = new Promise((resolve) => frame.addEventListener('load', resolve, { once: true }))
  document.body.append(frame)
  return { frame, loaded }
}

/** In a worker, inside a frame that has no origin (`scriptFrame.js`). */
export const openScriptContext: OpenScriptContext = async (onPost) => {
  if (import.meta.env.DEV) {
    const tool = envValue('MINI_PROGRAM_TOOL', '')
    if (tool) return new (await import('./MiniAppDevConnection')).MiniAppDevConnection(tool, onPost)
  }
  const { frame, loaded } = waiting ?? makeFrame()
  waiting = null
  const { port1: port, port2 } = new MessageChannel()
  port.onmessage = ({ data: { data, type } }) => onPost(data, type)
  const release = () => {
    port.close()
    frame.remove()
  }
  try {
    await inTime(loaded)
  } catch (error) {
    release()
    throw error
  }
  // It has no origin that could be named.
  frame.contentWindow?.postMessage(null, '*', [port2])

  return {
    evaluate(script) {
      const { port1: answer, port2 } = new MessageChannel()
      const ended = new Promise<void>((resolve, reject) => {
        answer.onmessage = ({ data: error }) => {
          answer.close()
          if (error === null) resolve()
          else reject(new Error(error))
        }
      })
      port.postMessage({ script }, [port2])
      return inTime(ended)
    },
    invoke: (name, ...given) => port.postMessage({ name, given }),
    release,
  }
}
