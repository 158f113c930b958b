import { envValue } from './configuration'
import { inTime } from './inTime'
import { Logger } from './Logger'
import type { PushReceiver } from './push/pushMail'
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
  /** Whether the person allows notifications; "default" until they have been asked. */
  permission(): NotificationPermission
  /** Asks them. Browsers do that only just after a touch. */
  requestPermission(): Promise<unknown>
  getToken(): Promise<string | null>
  listen(receive: (message: PushMessage) => void): void
  /** The message whose tap started the application. */
  getInitialMessage(): Promise<PushMessage | null>
  /** While no page is open, only this person's messages show what they say. */
  belongsTo(receiver: PushReceiver): Promise<void>
}

/** In development the practice bank stands in for the push service. iPhones have one for installed applications only. */
async function deviceClient(): Promise<PushClient | null> {
  if (import.meta.env.DEV) return (await import('./practicePush')).practicePush
  const hasService = 'PushManager' in globalThis && 'Notification' in globalThis
  return hasService && envValue('PUSH_WEB_KEY', '') ? (await import('./push/browserPush')).browserPush : null
}

/** Receives push messages. What a message means is for the listeners to say. */
export class PushService {
  #client: Promise<PushClient | null> | undefined
  readonly #listeners = new Set<(message: PushMessage) => void>()

  constructor(private readonly connect: () => Promise<PushClient | null> = deviceClient) {}

  async isAvailable() {
    return (await this.#connected()) !== null
  }

  /** Whether the person has allowed no notifications. */
  async isRefused() {
    const client = await this.#connected()
    return client !== null && client.permission() !== 'granted'
  }

  /** Whether the person could allow notifications, and was not asked yet. */
  async canAsk() {
    return (await this.#connected())?.permission() === 'default'
  }

  /** Call it right after a touch. True when messages can come from now on. */
  async askPermission() {
    const client = await this.#connected()
    await client?.requestPermission()
    return client?.permission() === 'granted'
  }

  async belongsTo(receiver: PushReceiver) {
    await (await this.#connected())?.belongsTo(receiver)
  }

  /** Starts the reception: whoever listens before misses nothing. */
  async init() {
    const client = await this.#connected()
    if (!client) return Logger.info('PushService', 'This device has no push service')
    client.listen((message) => this.#receive(message))
    const initial = await client.getInitialMessage()
    if (initial) this.#receive(initial)
  }

  /** Returns what ends the subscription. */
  onMessage(listener: (message: PushMessage) => void) {
    this.#listeners.add(listener)
    return () => void this.#listeners.delete(listener)
  }

  /** The text under which messages reach this device; null without permission or a push service that answers. */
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

  /** Where the browser refuses its code, as some do for people's privacy, the device has no push service. */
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
