import { ApiClient } from '../../network/ApiClient'
import { Logger } from '../../platform/Logger'
import { PushService } from '../../platform/PushService'
import { registry } from '../../state/ServiceRegistry'
import type { Session } from '../../state/Session'
import { DeviceInfo } from './DeviceInfo'

/**
 * Tells the bank where push messages reach the person, or why they don't. It goes on beside the sign-in, again and again
 * until the bank has heard it, and ends with the session; nothing depends on it.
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
    // The token took its time: by now somebody else may sign in.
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

/** A call may be lost though the device never was offline. */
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

/** The service knows these texts. */
const reasons = {
  refused: 'FCM Token. Notification in settings is disabled',
  unknown: 'Unknown error. Cannot get FCM Token',
}
