import type { Page } from 'playwright-core'
import { changeSettings } from './changeSettings.ts'

/**
 * Gives a page of the production build a push service, and reloads the page. Chromium can't reach a real one from a
 * test, so its answers are made here. Permission, worker and notifications are those of the browser.
 *
 *   const push = await pushServiceFor(page)
 *   await push.deliver({ notification: { title: 'Văn bản mới', body: '…' }, data })
 */
export async function pushServiceFor(page: Page) {
  const context = page.context()
  await context.addInitScript(() => {
    const subscription = { endpoint: 'https://push.example/1', getKey: () => new ArrayBuffer(16) }
    PushManager.prototype.subscribe = async () => subscription as unknown as PushSubscription
  })
  await context.route('https://firebaseinstallations.googleapis.com/**', (route) =>
    route.fulfill({ json: installation, headers: anyOrigin }),
  )
  await context.route('https://fcmregistrations.googleapis.com/**', (route) =>
    route.fulfill({ json: { token: 'a-push-token' }, headers: anyOrigin }),
  )
  await changeSettings(page, settings)

  const devtools = await context.newCDPSession(page)
  const registrations: string[] = []
  devtools.on('ServiceWorker.workerRegistrationUpdated', (event) => {
    registrations.push(...event.registrations.map(({ registrationId }) => registrationId))
  })
  await devtools.send('ServiceWorker.enable')
  await page.reload()
  const { origin } = new URL(page.url())

  return {
    /** Delivers a message in the form of the push service. */
    async deliver(message: object) {
      await context.serviceWorkers()[0]?.evaluate(followShowing)
      await devtools.send('ServiceWorker.deliverPushMessage', {
        origin,
        registrationId: registrations.at(-1) ?? '',
        data: JSON.stringify(message),
      })
    },

    /** The notifications that the device shows, as "title: text". */
    shown: () =>
      context.serviceWorkers()[0]?.evaluate(async () => {
        const { registration, showing } = globalThis as unknown as PushWorker
        await showing
        return (await registration.getNotifications()).map(({ title, body }) => `${title}: ${body}`)
      }),

    /** Taps the latest notification. This brings up the open page, because only a real tap may open a new one. */
    tap: () =>
      context.serviceWorkers()[0]?.evaluate(async () => {
        const { registration } = globalThis as unknown as PushWorker
        const notification = (await registration.getNotifications()).at(-1)
        dispatchEvent(Object.assign(new Event('notificationclick'), { notification, waitUntil: () => {} }))
      }),

    /** Makes the page hidden, as if the person looked at something else. In tests every page counts as visible. */
    hide: () =>
      context.serviceWorkers()[0]?.evaluate(() => {
        const { WindowClient } = globalThis as unknown as { WindowClient: { prototype: object } }
        Object.defineProperty(WindowClient.prototype, 'visibilityState', { value: 'hidden' })
      }),
  }
}

interface PushWorker {
  readonly registration: ServiceWorkerRegistration
  /**
   * Pending while notifications are being shown. If `getNotifications` is called at that moment, Chromium loses the new
   * ones.
   */
  showing?: Promise<unknown>
}

function followShowing() {
  const worker = globalThis as unknown as PushWorker
  if (worker.showing) return
  worker.showing = Promise.resolve()
  const { prototype } = ServiceWorkerRegistration
  const show = prototype.showNotification
  prototype.showNotification = function (...given) {
    const shown = show.apply(this, given)
    worker.showing = Promise.allSettled([worker.showing, shown])
    return shown
  }
}

const settings = `
PUSH_API_KEY=key
PUSH_APP_ID=1:1:web:1
PUSH_SENDER_ID=1
PUSH_PROJECT_ID=practice
PUSH_STORAGE_BUCKET=practice.example
PUSH_WEB_KEY=${Buffer.alloc(65, 4).toString('base64url')}`

const installation = {
  fid: 'c'.repeat(22),
  refreshToken: 'refresh',
  authToken: { token: 'token', expiresIn: '604800s' },
}

const anyOrigin = { 'Access-Control-Allow-Origin': '*' }
