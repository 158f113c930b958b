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
