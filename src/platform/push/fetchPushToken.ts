import { initializeApp } from '@firebase/app'
import { getMessaging, getToken } from '@firebase/messaging'
import { envValue } from '../configuration'
import { inTime } from '../inTime'

/**
 * Returns the token under which the push service reaches this browser. Import this file only when the token is needed,
 * because the code of the push service loads with it.
 */
export async function fetchPushToken() {
  // The worker outlives a new release of the application, so the browser must check for a newer worker each time.
  await navigator.serviceWorker.register('pushWorker.js', { updateViaCache: 'none' })
  return getToken(getMessaging(initializeApp(pushServiceOptions())), {
    vapidKey: envValue('PUSH_WEB_KEY'),
    serviceWorkerRegistration: await inTime(navigator.serviceWorker.ready),
  })
}

/** The bank's project at the push service. */
const pushServiceOptions = () => ({
  apiKey: envValue('PUSH_API_KEY'),
  appId: envValue('PUSH_APP_ID'),
  messagingSenderId: envValue('PUSH_SENDER_ID'),
  projectId: envValue('PUSH_PROJECT_ID'),
  storageBucket: envValue('PUSH_STORAGE_BUCKET'),
})
