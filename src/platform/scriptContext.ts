import { envValue } from './configuration'
import { inTime } from './inTime'

/**
 * Runs foreign scripts in isolation. They share nothing with the application, and reach neither the network nor stored
 * data. They can only post texts.
 */
export interface ScriptContext {
  /** Runs a whole script. Later scripts can use what it declares. */
  evaluate(script: string): Promise<void>
  /** Calls a global function of the scripts with JSON values. Its result is ignored. */
  invoke(name: string, ...given: readonly unknown[]): void
  release(): void
}

/** `onPost` receives what the scripts pass to their global function `postMessage`. */
export type OpenScriptContext = (onPost: (data: string, type?: string) => void) => Promise<ScriptContext>

/**
 * Creates the frame for the next context while `code` is loading, because browsers need some time for a frame. If the
 * code fails to load, the frame is removed, because it may show an error.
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

/** Runs the scripts in a worker, inside a frame without an origin (`scriptFrame.js`). */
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
  // The frame has no origin, so "*" is the only possible target.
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
