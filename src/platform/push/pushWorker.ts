import { inTime } from '../inTime'
import type { PushMessage } from '../PushService'
import { only, type PushNews, pushReceiver, tappedPush } from './pushMail'
import { receiverOf } from './receiverOf'

// Receives push messages, also while no page is open. It caches neither pages nor requests, because the application
// needs a connection anyway. It is a separate file, pushWorker.js, and can be older or newer than an open page.

const worker = globalThis as unknown as PushWorker

worker.addEventListener('install', () => worker.skipWaiting())
worker.addEventListener('activate', (event) => event.waitUntil(worker.clients.claim()))
worker.addEventListener('push', (event) => event.waitUntil(receive(event.data)))
worker.addEventListener('notificationclick', (event) => event.waitUntil(open(event.notification)))

/**
 * Passes the message to a visible page, or else shows a notification. It must do one of these, or the browser takes the
 * permission away. For Apple's browsers only a notification counts.
 */
async function receive(content: PushContent | null) {
  const message = read(content)
  const pages = isApples ? [] : await openPages()
  const inFront = pages.filter(({ visibilityState }) => visibilityState === 'visible')
  const heard = await Promise.all(inFront.map((page) => hasHeard(page, { kind: 'received', message })))
  if (!heard.includes(true)) await show(message)
}

const isApples = /AppleWebKit/.test(navigator.userAgent) && !/Chrom/.test(navigator.userAgent)

function read(content: PushContent | null): Message {
  try {
    const { data = {}, notification } = content?.json() ?? {}
    if (!notification) return { data }
    return { data, notification: { title: notification.title ?? '', text: notification.body ?? '' } }
  } catch {
    return { data: {} }
  }
}

/** Returns false if the page doesn't answer, because it has just started or hangs. */
function hasHeard(page: WorkerClient, news: PushNews) {
  const { port1, port2 } = new MessageChannel()
  const answer = new Promise<boolean>((resolve) => {
    port1.onmessage = () => resolve(true)
  })
  page.postMessage(news, [port2])
  return inTime(answer, 1000).catch(() => false)
}

/** Shows the content only to its receiver. Anybody else only sees that a message is waiting. */
async function show({ data, notification }: Message) {
  const receiver = await pushReceiver.get(only)
  const addressee = receiverOf(data)
  const mayRead = receiver?.employeeId && (!addressee || addressee === receiver.employeeId)
  const { title, text } = (mayRead && notification) || { title: 'Tessel', text: receiver?.hint ?? '' }
  await worker.registration.showNotification(title, {
    body: text,
    icon: 'assets/images/icon-192.png',
    data,
  })
}

/** Stores the message for the page, which may still have to start. If there is no room for it, only the page opens. */
async function open(notification: Notification) {
  notification.close()
  await tappedPush.put(only, notification.data).catch(() => {})
  const [page] = await openPages()
  if (!page) return worker.clients.openWindow(worker.registration.scope)
  page.postMessage({ kind: 'tapped' } satisfies PushNews)
  return page.focus()
}

/** Returns the pages of the application, without frames and other pages of the same server. */
async function openPages() {
  const pages = await worker.clients.matchAll({ type: 'window', includeUncontrolled: true })
  return pages.filter(
    ({ url, frameType }) => url.startsWith(worker.registration.scope) && frameType !== 'nested',
  )
}

type Message = Pick<PushMessage, 'data' | 'notification'>

interface PushContent {
  json(): {
    readonly data?: PushMessage['data']
    readonly notification?: { readonly title?: string; readonly body?: string }
  }
}

// These types are written out, because TypeScript knows either pages or workers, not both.

interface PushWorker {
  readonly registration: ServiceWorkerRegistration
  readonly clients: {
    matchAll(options: object): Promise<readonly WorkerClient[]>
    claim(): Promise<void>
    openWindow(address: string): Promise<unknown>
  }
  skipWaiting(): Promise<void>
  addEventListener(type: 'install' | 'activate', listener: (event: WorkerEvent) => void): void
  addEventListener(type: 'push', listener: (event: WorkerEvent & { data: PushContent | null }) => void): void
  addEventListener(
    type: 'notificationclick',
    listener: (event: WorkerEvent & { notification: Notification }) => void,
  ): void
}

interface WorkerEvent {
  waitUntil(work: Promise<unknown>): void
}

interface WorkerClient {
  readonly url: string
  readonly frameType: string
  readonly visibilityState: DocumentVisibilityState
  postMessage(news: PushNews, ports?: Transferable[]): void
  focus(): Promise<unknown>
}
