let lastTime = 0n
let counter = 0

/**
 * Returns an id for the request, which the services write to their logs. It is a UUID that begins with the time in
 * microseconds (version 1).
 */
export function requestId(): string {
  // `BigInt` accepts no fractions. `Date.now` returns them only if a test has replaced it.
  const time = BigInt(Math.floor(Date.now())) * 1000n
  counter = time === lastTime ? counter + 1 : 0
  lastTime = time
  const random = crypto.getRandomValues(new Uint8Array(8))
  const [high = 0, low = 0, ...node] = random
  return [
    hex(time & 0xffffffffn, 8),
    hex((time >> 32n) & 0xffffn, 4),
    hex(((time >> 48n) & 0xfffn) + 0x1000n, 4),
    hex((((counter >> 8) ^ high) & 0x3f) | 0x80, 2) + hex((counter ^ low) & 0xff, 2),
    node.map((byte) => hex(byte, 2)).join(''),
  ].join('-')
}

const hex = (value: bigint | number, digits: number) => value.toString(16).padStart(digits, '0')
