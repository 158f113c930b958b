import { permissionStatus, requestPermission } from '../../platform/permissions'
import type { MiniAppHost } from '../host/MiniAppHost'
import { type JsonMap, text } from '../values/readers'

const names = [
  'calendar',
  'camera',
  'contacts',
  'location',
  'locationAlways',
  'locationWhenInUse',
  'mediaLibrary',
  'microphone',
  'phone',
  'photos',
  'photosAddOnly',
  'reminders',
  'sensors',
  'sms',
  'speech',
  'storage',
  'ignoreBatteryOptimizations',
  'notification',
  'access_media_location',
  'activity_recognition',
  'unknown',
  'bluetooth',
  'manageExternalStorage',
  'systemAlertWindow',
  'requestInstallPackages',
  'appTrackingTransparency',
  'criticalAlerts',
  'accessNotificationPolicy',
  'bluetoothScan',
  'bluetoothAdvertise',
  'bluetoothConnect',
  'nearbyWifiDevices',
  'videos',
  'audio',
  'scheduleExactAlarm',
  'sensorsAlways',
  'calendarWriteOnly',
  'calendarFullAccess',
  'assistant',
  'backgroundRefresh',
  'accessLocalNetwork',
]

type Answer = (name: string) => Promise<string>

const isStatus =
  (expected: string): Answer =>
  async (name) =>
    String((await permissionStatus(name)) === expected)

const actions: Readonly<Record<string, Answer>> = {
  request: requestPermission,
  status: permissionStatus,
  isDenied: isStatus('denied'),
  isGranted: isStatus('granted'),
  isRestricted: isStatus('restricted'),
  isLimited: isStatus('limited'),
  isPermanentlyDenied: isStatus('permanentlyDenied'),
}

/** Handles the message "permision_handler": the script asks for a permission, or whether it has one. */
export async function answerPermission(host: MiniAppHost, message: JsonMap) {
  const action = text(message, 'action') ?? ''
  const name = names.find((name) => message.permision_type === `Permission.${name}`)
  // While the mini-program isn't in front, nobody is asked. The script then only learns the status.
  const asked = action === 'request' && !host.stage.isInFront ? 'status' : action
  const answer = Object.hasOwn(actions, asked) ? actions[asked] : undefined
  // A page can't open the browser's settings.
  const result = action === 'openAppSetting' ? 'false' : name && (await answer?.(name))
  if (result === undefined) return
  host.postMessage({
    type: 'permision_handler',
    message: { action, result, time_stamp: message.time_stamp },
  })
}
