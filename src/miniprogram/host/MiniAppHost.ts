import { Logger } from '../../platform/Logger'
import { miniProgramId, Prefs } from '../../platform/Prefs'
import { openScriptContext, type ScriptContext } from '../../platform/scriptContext'
import { eventBus } from '../../state/EventBus'
import { SessionStore } from '../../state/Session'
import { SessionExpired } from '../../state/SessionWatcher'
import { type MiniAppChannel, MiniAppChannelRegistry } from '../protocol/MiniAppChannelRegistry'
import { MiniAppNavigatorBridge } from '../protocol/MiniAppNavigatorBridge'
import type { MiniAppStage } from '../protocol/MiniAppStage'
import { messageHandlers } from '../protocol/messageHandlers'
import { readMessage } from '../protocol/readMessage'
import { ScriptControllers } from '../protocol/ScriptControllers'
import { Unreadable } from '../values/readers'
import { MiniAppElementStore } from './MiniAppElementStore'
import { MiniAppImageBridge } from './MiniAppImageBridge'
import { MiniAppPictures } from './MiniAppPictures'
import { MiniAppRequestBridge } from './MiniAppRequestBridge'
import shims from './shims.js?raw'
import { storeValue } from './storeValue'
import { VlpkPackage } from './VlpkPackage'
import type { WindowMetrics } from './windowMetrics'

/**
 * One running mini-program: its script, and all parts of the application that belong to this script. They end with the
 * host, so that mini-programs share nothing. Tests run hosts without a browser.
 */
export class MiniAppHost {
  readonly appId = miniProgramId
  /** The session of the person who started the mini-program. */
  readonly session = SessionStore.current
  readonly channels: ReadonlyMap<string, MiniAppChannel>
  /** The channels whose events the script listens to, by name. Each value is a function that ends the listening. */
  readonly listening = new Map<unknown, () => void>()
  /** Counts the pages, dialogs, sheets and overlays that the script has opened. */
  opened = 0
  readonly #ending = new AbortController()
  readonly #calls = new Map<string, (result: unknown) => void>()
  // The following fields come last, because they use the fields above.
  readonly elementStore = new MiniAppElementStore(this)
  readonly navigator = new MiniAppNavigatorBridge(this)
  readonly controllers = new ScriptControllers()
  readonly requests = new MiniAppRequestBridge(this)
  readonly pictures = new MiniAppPictures(this)
  readonly images = new MiniAppImageBridge(this)
  #package: VlpkPackage | null = null
  #script: ScriptContext | null = null
  /** Messages that wait for the script to start. Null after it has started. */
  #outboundQueue: string[] | null = []

  constructor(
    readonly stage: MiniAppStage,
    private readonly openContext = openScriptContext,
  ) {
    this.channels = MiniAppChannelRegistry.makeFor(this)
    this.own(() => {
      for (const end of this.listening.values()) end()
    })
    this.own(eventBus.on(SessionExpired, () => this.dispose()))
  }

  /** Aborted when the mini-program ends. */
  get ending(): AbortSignal {
    return this.#ending.signal
  }

  /** Calls `release` when the mini-program ends. */
  own(release: () => void) {
    if (this.ending.aborted) release()
    else this.ending.addEventListener('abort', release, { once: true })
  }

  dispose() {
    this.#ending.abort()
    this.#script?.release()
    this.#script = null
  }

  get package() {
    return this.#package
  }

  async loadPackage(bytes: Uint8Array<ArrayBuffer>) {
    this.#package = await VlpkPackage.read(bytes)
  }

  /**
   * Runs the main script. The script receives the size of the window first, then the messages that were posted before
   * it started.
   */
  async start(initParams: object, window: WindowMetrics) {
    const script = await this.openContext((data, type) => this.#posted(data, type))
    if (this.ending.aborted) return script.release()
    this.#script = script
    await script.evaluate(shims)
    script.invoke('installShims', {
      initParams: JSON.stringify(initParams),
      window,
      contextName: Math.floor(Math.random() * 2 ** 31),
      storedValues: Prefs.getMiniProgramTexts(),
    })
    await this.#run('main.dart.js')
    const queue = this.#outboundQueue ?? []
    this.#outboundQueue = null
    this.postMessage({ type: 'window_info', message: window })
    for (const text of queue) this.#postText(text)
  }

  /** Sends a message to the script, or keeps it until the script has started. */
  postMessage(envelope: Envelope) {
    const text = JSON.stringify(envelope)
    if (this.#outboundQueue) this.#outboundQueue.push(text)
    else this.#postText(text)
  }

  /** Handles a message of the script. If a message can't be read, or fails, the next ones are still handled. */
  async onMessage(text: string) {
    let type = ''
    try {
      const envelope = readMessage(text) as Envelope
      type = envelope.type
      if ((envelope.message ?? null) === null) return
      await messageHandlers[type]?.(this, envelope.message as never)
    } catch (error) {
      // This is a mistake in the script, not in the application.
      if (error instanceof Unreadable) Logger.info('MiniApp', `${type}: ${error.message}`)
      else if (!this.ending.aborted) Logger.error('MiniApp', error)
    }
  }

  /** Calls a function of the script. The answer comes with the same `seqId`. */
  invokeMethod(channel: string, method: string, params: unknown) {
    const seqId = newSeqId()
    this.postMessage({
      type: 'platform_channel',
      message: {
        event: 'invokeMethod',
        method: channel,
        beInvokeMethod: method,
        beInvokeParams: params,
        seqId,
      },
    })
    return new Promise<unknown>((resolve) => this.#calls.set(seqId, resolve))
  }

  /** Called when the script has answered a call of the host. */
  answered(seqId: string, result: unknown) {
    this.#calls.get(seqId)?.(result)
    this.#calls.delete(seqId)
  }

  /** Makes a call on the script's own objects, and returns the answer as JSON text. */
  async invokeVLJS(message: unknown): Promise<string> {
    if (!this.#script) throw new Error('no context')
    const seqId = newSeqId()
    const answer = new Promise((resolve) => this.#calls.set(seqId, resolve))
    this.#script.invoke('callVLJS', seqId, message)
    const text = await answer
    if (typeof text !== 'string') throw new Error('The call gave no answer')
    return text
  }

  /** Calls a global function of `shims.js`. */
  invokeShim(name: string, ...given: readonly unknown[]) {
    this.#script?.invoke(name, ...given)
  }

  #postText(text: string) {
    this.invokeShim('onMessage', text, '$engine')
  }

  /** Passes a message of `shims.js` to the receiver for its type. */
  #posted(data: string, type = '') {
    if (this.ending.aborted) return
    try {
      this.#receivers[type]?.(data)
    } catch (error) {
      Logger.error('MiniApp', error)
    }
  }

  readonly #receivers: Readonly<Record<string, (data: string) => unknown>> = {
    $console(data) {
      const { level, args } = JSON.parse(data)
      for (const arg of args) Logger.info('MiniApp', `[${level}] > ${arg}`)
    },
    $engine: (data) => this.onMessage(data),
    /** The development tool that ran the script has disconnected, so the script's pages can't react any more. */
    $gone: () => this.navigator.closeAll(),
    '$engine.dartDeferredLibraryLoader': (fileName) => this.#loadDeferredPart(fileName),
    '$wx.request': (data) => this.requests.onPosted(JSON.parse(data)),
    '$wx.storage': (data) => storeValue(JSON.parse(data)),
    $vljs: (data) => {
      const { seqId, answer } = JSON.parse(data)
      this.answered(seqId, answer)
    },
  }

  /** Runs a script of the package. Errors in it name its file. */
  async #run(fileName: string) {
    const text = this.#package?.readText(fileName)
    if (text === undefined) throw new Error(`The package has no ${fileName}`)
    await this.#script?.evaluate(`${text}\n//# sourceURL=${fileName}`)
  }

  async #loadDeferredPart(fileName: string) {
    try {
      await this.#run(fileName)
      this.invokeShim('settleDeferredPart', fileName, 'resolver')
    } catch (error) {
      Logger.error('MiniApp', error)
      this.invokeShim('settleDeferredPart', fileName, 'rejector')
    }
  }
}

export interface Envelope {
  readonly type: string
  readonly message: unknown
}

/** Makes an id that connects an answer with its question. */
export const newSeqId = () => `${Math.random()}`
