import { Logger } from './Logger'
import type { OpenScriptContext, ScriptContext } from './scriptContext'

/**
 * A script that runs in a development tool, with shims of its own: it and the application exchange the same messages
 * as ever, over a socket.
 */
export class MiniAppDevConnection implements ScriptContext {
  #socket: WebSocket | null = null
  /** What was said before the tool could hear it. */
  #pendingTexts: string[] = []

  constructor(
    private readonly serverAddress: string,
    private readonly onPost: Parameters<OpenScriptContext>[0],
  ) {}

  async evaluate() {}

  invoke(name: string, ...given: readonly unknown[]) {
    if (name === 'installShims') this.#connect((given[0] as { initParams: string }).initParams)
    if (name === 'onMessage') this.#send(`${given[0]}`)
  }

  release() {
    this.#socket?.close()
    this.#socket = null
  }

  #connect(initParams: string) {
    // A header takes only these letters, and JSON can do without others.
    const plain = initParams.replace(
      /[^ -~]/g,
      (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`,
    )
    const socket = new WebSocket(`${this.serverAddress}?initParams=${encodeURIComponent(plain)}`)
    this.#socket = socket
    socket.onopen = () => {
      for (const text of this.#pendingTexts.splice(0)) socket.send(text)
    }
    socket.onmessage = ({ data }) => typeof data === 'string' && this.onPost(data, '$engine')
    socket.onclose = () => Logger.info('MiniApp', 'The development tool has gone. Load the page anew.')
  }

  #send(text: string) {
    if (this.#socket?.readyState === WebSocket.OPEN) this.#socket.send(text)
    else this.#pendingTexts.push(text)
  }
}
