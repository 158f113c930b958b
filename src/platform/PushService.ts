import { Logger } from './Logger'
import { wait } from './wait'

export interface PushMessage {
  readonly data: Readonly<Record<string, string>>
  /** What the device shows of it. Some messages show nothing. */
  readonly notification?: { readonly title: string; readonly text: string }
  /** In front of the person; by a tap on it; or by a tap that started the application. */
  readonly arrival: 'foreground' | 'opened' | 'initial'
}

/** What the device's push service gives. */
export interface PushClient {
  /** Asks the person, where the device wants that; true when notifications are allowed. */
  requestPermission(): Promise<boolean>
  getToken(): Promise<string | null>
  listen(receive: (message: PushMessage) => void): void
  /** The message whose tap started the application. */
  getInitialMessage(): Promise<PushMessage | null>
}

/** A browser has no push service of the bank's; in development the practice bank stands in for it. */
const deviceClient = async (): Promise<PushClient | null> =>
  import.meta.env.DEV ? (await import('./practicePush')).practicePush : null

/** Receives push messages. What a message means is for the listeners to say. */
export class PushService {
  #client: Promise<PushClient | null> | undefined
  #token: string | null = null
  readonly #listeners = new Set<(message: PushMessage) => void>()

  constructor(private readonly connect: () => Promise<PushClient | null> = deviceClient) {}

  /** Null until `fetchToken` has got one. */
  get token() {
    return this.#token
  }

  async isAvailable() {
    return (await this.#connected()) !== null
  }

  /** Whether the person wants no notifications. */
  async isRefused() {
    const client = await this.#connected()
    return client !== null && !(await client.requestPermission())
  }

  /** Starts the reception: whoever listens before misses nothing. */
  async init() {
    const client = await this.#connected()
    if (!client) return Logger.info('PushService', 'This device has no push service')
    void this.fetchToken()
    client.listen((message) => this.#receive(message))
    await wait(2000)
    const initial = await client.getInitialMessage()
    if (initial) this.#receive(initial)
  }

  /** Returns what ends the subscription. */
  onMessage(listener: (message: PushMessage) => void) {
    this.#listeners.add(listener)
    return () => void this.#listeners.delete(listener)
  }

  /** The text under which messages reach this device; null without permission or push service. */
  async fetchToken(): Promise<string | null> {
    try {
      const client = await this.#connected()
      if (client && (await client.requestPermission())) this.#token = await this.#getTokenWithRetry(client)
    } catch (error) {
      Logger.error('PushService', 'TokenFCM error ->', error)
    }
    return this.#token
  }

  async #getTokenWithRetry(client: PushClient) {
    for (let attempt = 1; ; attempt++) {
      try {
        const token = await client.getToken()
        if (token) return token
      } catch (error) {
        Logger.error('PushService', `FCM token attempt ${attempt} failed ->`, error)
      }
      if (attempt === 5) return null
      await wait(500)
    }
  }

  #connected() {
    this.#client ??= this.connect()
    return this.#client
  }

  #receive(message: PushMessage) {
    for (const listener of [...this.#listeners]) listener(message)
  }
}
