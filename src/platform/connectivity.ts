/**
 * Whether the device is on Wi-Fi or mobile data. Most browsers don't tell the kind of connection. Then any connection
 * counts.
 */
export function hasNetworkConnection(): boolean {
  const { connection, onLine } = navigator as Navigator & { connection?: { type?: string } }
  const type = connection?.type ?? 'unknown'
  return type === 'unknown' ? onLine : type === 'wifi' || type === 'cellular'
}
