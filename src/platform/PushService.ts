import { envValue } from './configuration'
import { inTime } from './inTime'
import { Logger } from './Logger'
import type { PushReceiver } from './push/pushMail'
import { wait } from './wait'

export interface PushMessage {
  readonly data: Readonly<Record<string, string>>
  /** The visible notification. Some messages have none. */
  readonly notification?: { readonly title: string; readonly text: string }
  /**
   * `foreground`: it arrived while people look at the application. `opened`: they tapped it. `initial`: the tap started
   * the application.
   */
  readonly arrival: 'foreground' | 'opened' | 'initial'
}

export interface PushClient {
  /** Whether the person allows notifications. "default" until they have been asked. */
  permission(): NotificationPermission
  /** Asks the person. Browsers allow this only right after a tap. */
  requestPermission(): Promise<unknown>
  getToken(): Promise<string | null>
  listen(receive: (message: PushMessage) => void): void
  /** Returns the message that people tapped to start the application. Null if they started it in another way. */
  getInitialMessage(): Promise<PushMessage | null>
  /** Sets whose messages may show their content while no page is open. */
  belongsTo(receiver: PushReceiver): Promise<void>
}

/**
 * Returns the push service of this device. Null if there is none, as on iPhones before the application is installed. In
 * development, the practice bank sends the messages.
 */
async function deviceClient(): Promise<PushClient | null> {
  if (import.meta.env.DEV) return (await import('./practicePush')).practicePush
  const hasService = 'PushManager' in globalThis && 'Notification' in globalThis
  return hasService && envValue('PUSH_WEB_KEY', '') ? (await import('./push/browserPush')).browserPush : null
}

export class PushService {
  #client: Promise<PushClient | null> | undefined
  readonly #listeners = new Set<(message: PushMessage) => void>()

  constructor(private readonly connect: () => Promise<PushClient | null> = deviceClient) {}

  async isAvailable() {
    return (await this.#connected()) !== null
  }

  /** Whether there is a push service, but no permission for notifications. */
  async isRefused() {
    const client = await this.#connected()
    return client !== null && client.permission() !== 'granted'
  }

  async canAsk() {
    return (await this.#connected())?.permission() === 'default'
  }

  /** Call this right after a tap. Returns whether messages can arrive from now on. */
  async askPermission() {
    const client = await this.#connected()
    await client?.requestPermission()
    return client?.permission() === 'granted'
  }

  async belongsTo(receiver: PushReceiver) {
    await (await this.#connected())?.belongsTo(receiver)
  }

  /** Starts to receive. Add the listeners before, so that they miss nothing. */
  async init() {
    const client = await this.#connected()
    if (!client) return Logger.info('PushService', 'This device has no push service')
    client.listen((message) => this.#receive(message))
    const initial = await client.getInitialMessage()
    if (initial) this.#receive(initial)
  }

  /** Returns a function that ends the subscription. */
  onMessage(listener: (message: PushMessage) => void) {
    this.#listeners.add(listener)
    return () => void this.#listeners.delete(listener)
  }

  /**
   * Returns the token under which messages reach this device. Null if notifications aren't allowed, or the push service
   * doesn't answer.
   */
  async fetchToken(): Promise<string | null> {
    try {
      const client = await this.#connected()
      return client?.permission() === 'granted' ? await inTime(this.#getTokenWithRetry(client)) : null
    } catch (error) {
      Logger.error('PushService', 'TokenFCM error ->', error)
      return null
    }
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

  /**
   * Returns null if the browser refuses to load the code of the push service, as some do to protect people's
   * privacy.
   */
  #connected() {
    this.#client ??= this.connect().catch((error) => {
      Logger.error('PushService', error)
      return null
    })
    return this.#client
  }

  #receive(message: PushMessage) {
    for (const listener of [...this.#listeners]) listener(message)
  }
}
