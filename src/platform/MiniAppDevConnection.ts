import { Logger } from './Logger'
import type { OpenScriptContext, ScriptContext } from './scriptContext'

/**
 * Runs a mini-program's script in a development tool instead of the browser. Messages go through a socket. `evaluate`
 * does nothing, because the tool loads all scripts itself.
 */
export class MiniAppDevConnection implements ScriptContext {
  #socket: WebSocket | null = null
  /** The texts that wait until the tool has sent its first message. Null afterwards. */
  #pendingTexts: string[] | null = []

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
    // The practice bank passes `initParams` to the tool in a header, which can only contain ASCII. So escape all other
    // letters.
    const plain = initParams.replace(
      /[^ -~]/g,
      (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`,
    )
    const socket = new WebSocket(`${this.serverAddress}?initParams=${encodeURIComponent(plain)}`)
    this.#socket = socket
    socket.onmessage = ({ data }) => {
      for (const text of this.#pendingTexts ?? []) socket.send(text)
      this.#pendingTexts = null
      if (typeof data === 'string') this.onPost(data, '$engine')
    }
    socket.onclose = () => {
      Logger.info('MiniApp', 'The development tool has gone. Load the page anew.')
      this.onPost('', '$gone')
    }
  }

  #send(text: string) {
    if (this.#pendingTexts) this.#pendingTexts.push(text)
    else this.#socket?.send(text)
  }
}
