import { ApiClient } from '../../network/ApiClient'
import { Logger } from '../../platform/Logger'
import { PushService } from '../../platform/PushService'
import { registry } from '../../state/ServiceRegistry'
import type { Session } from '../../state/Session'
import { DeviceInfo } from './DeviceInfo'

/**
 * Sends the push token to the bank, or the reason why there is none. Repeats the call until it succeeds or the session
 * ends, so callers shouldn't wait for the result.
 */
export async function registerPushDevice(session: Session) {
  const isOver = () => !session.isOpen || session.ending.aborted
  for (let pause = 30_000; !(await hasRegistered(session)) && !isOver(); pause *= 2) {
    await onlineOrAfter(pause)
    if (isOver()) return
  }
}

async function hasRegistered(session: Session) {
  try {
    const push = registry.get(PushService)
    const [deviceFcm, device] = await Promise.all([push.fetchToken(), DeviceInfo.collect()])
    const deviceTokenErrorInfo = deviceFcm ? '' : reasons[(await push.isRefused()) ? 'refused' : 'unknown']
    // Fetching the token took time. Meanwhile somebody else may have signed in.
    session.ending.throwIfAborted()
    const request = device.with({ deviceFcm: deviceFcm ?? '', deviceTokenErrorInfo })
    const reply = await registry.get(ApiClient).post('notification/v1.0/update-user-device', request)
    Logger.info('PushService', 'Update fcm token to server ->', reply.errorCode)
    return true
  } catch (error) {
    Logger.error('PushService', 'Update fcm token to server error ->', error)
    return false
  }
}

/** Waits for a connection, but not forever: a call can also fail while the device is online. */
const onlineOrAfter = (milliseconds: number) =>
  new Promise<void>((resolve) => {
    const goOn = () => {
      clearTimeout(timer)
      window.removeEventListener('online', goOn)
      resolve()
    }
    const timer = setTimeout(goOn, milliseconds)
    window.addEventListener('online', goOn)
  })

/** The service recognises these texts. */
const reasons = {
  refused: 'FCM Token. Notification in settings is disabled',
  unknown: 'Unknown error. Cannot get FCM Token',
}
