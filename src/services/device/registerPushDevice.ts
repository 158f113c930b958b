import { ApiClient } from '../../network/ApiClient'
import { Logger } from '../../platform/Logger'
import { PushService } from '../../platform/PushService'
import { registry } from '../../state/ServiceRegistry'
import type { Session } from '../../state/Session'
import { DeviceInfo } from './DeviceInfo'

/**
 * Tells the bank where push messages reach the person, or why they don't. It goes on beside the sign-in and
 * ends with the session; nothing depends on it.
 */
export async function registerPushDevice(session: Session) {
  try {
    const push = registry.get(PushService)
    const [deviceFcm, device] = await Promise.all([push.fetchToken(), DeviceInfo.collect()])
    const deviceTokenErrorInfo = deviceFcm ? '' : reasons[(await push.isRefused()) ? 'refused' : 'unknown']
    // The token took its time: by now somebody else may sign in.
    session.ending.throwIfAborted()
    const request = device.with({ deviceFcm: deviceFcm ?? '', deviceTokenErrorInfo })
    const reply = await registry.get(ApiClient).post('notification/v1.0/update-user-device', request)
    Logger.info('PushService', 'Update fcm token to server ->', reply.errorCode)
  } catch (error) {
    Logger.error('PushService', 'Update fcm token to server error ->', error)
  }
}

/** The service knows these texts. */
const reasons = {
  refused: 'FCM Token. Notification in settings is disabled',
  unknown: 'Unknown error. Cannot get FCM Token',
}
