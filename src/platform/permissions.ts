/**
 * Whether the person lets the application use this. A browser asks by itself when the time comes, so only a
 * refusal is a no. It hands over no photos but those that the person picks: they need no permission.
 */
export async function hasPermission(facility: 'camera' | 'photos'): Promise<boolean> {
  if (facility === 'photos') return true
  try {
    const { state } = await navigator.permissions.query({ name: 'camera' as PermissionName })
    return state !== 'denied'
  } catch {
    // Not every browser tells.
    return true
  }
}

/** As the operating systems of phones name them. */
type PermissionStatus = 'granted' | 'denied' | 'permanentlyDenied'

/** What a permission is for, in the browser's words, and how it is asked for. */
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

/** One that no browser knows is denied. Photos need none, since the person picks them. */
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

/** Asks the person, where there is something to ask. */
export async function requestPermission(permission: string) {
  const facility = Object.hasOwn(facilities, permission) ? facilities[permission] : undefined
  try {
    await facility?.ask()
  } catch {
    // The status tells.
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
