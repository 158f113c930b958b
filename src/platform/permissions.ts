/**
 * True unless the person has refused the permission. The browser asks by itself when the camera is opened. Photos need
 * no permission, because the person picks them.
 */
export async function hasPermission(facility: 'camera' | 'photos'): Promise<boolean> {
  if (facility === 'photos') return true
  try {
    const { state } = await navigator.permissions.query({ name: 'camera' as PermissionName })
    return state !== 'denied'
  } catch {
    // Some browsers don't tell the state of this permission.
    return true
  }
}

/** The names that mini-programs expect. "denied" also means that people haven't been asked yet. */
type PermissionStatus = 'granted' | 'denied' | 'permanentlyDenied'

/** The browser's name for each permission, and how to ask for it. */
const facilities: Readonly<Record<string, Facility>> = {
  camera: { name: 'camera', ask: () => useDevice({ video: true }) },
  microphone: { name: 'microphone', ask: () => useDevice({ audio: true }) },
  location: { name: 'geolocation', ask: askLocation },
  locationWhenInUse: { name: 'geolocation', ask: askLocation },
  notification: { name: 'notifications', ask: () => Notification.requestPermission() },
}

interface Facility {
  readonly name: string
  ask(): Promise<unknown>
}

/** A permission that browsers don't know is "denied". Photos need none, because the person picks them. */
export async function permissionStatus(permission: string): Promise<PermissionStatus> {
  if (permission === 'photos') return 'granted'
  const facility = Object.hasOwn(facilities, permission) ? facilities[permission] : undefined
  if (!facility) return 'denied'
  try {
    const { state } = await navigator.permissions.query({ name: facility.name as PermissionName })
    return state === 'granted' ? 'granted' : state === 'prompt' ? 'denied' : 'permanentlyDenied'
  } catch {
    return 'denied'
  }
}

export async function requestPermission(permission: string) {
  const facility = Object.hasOwn(facilities, permission) ? facilities[permission] : undefined
  try {
    await facility?.ask()
  } catch {
    // Ignore the error, because `permissionStatus` finds out what people have answered.
  }
  return permissionStatus(permission)
}

async function useDevice(wanted: MediaStreamConstraints) {
  const stream = await navigator.mediaDevices.getUserMedia(wanted)
  for (const track of stream.getTracks()) track.stop()
}

function askLocation() {
  return new Promise((resolve, reject) => navigator.geolocation.getCurrentPosition(resolve, reject))
}
