/** Reads a body to where it is to stay. */
export function bodyReader(body: ReadableStream<Uint8Array>): BodyReader {
  try {
    const reader = body.getReader({ mode: 'byob' })
    return {
      async next(bytes, received) {
        const { value } = await reader.read(withRoomFor(received + 1, bytes).subarray(received))
        return value ? { bytes: new Uint8Array(value.buffer), length: value.length } : { bytes, length: 0 }
      },
    }
  } catch {
    // Not every browser can write there itself.
    const reader = body.getReader()
    return {
      async next(bytes, received) {
        const { value = new Uint8Array() } = await reader.read()
        const room = withRoomFor(received + value.length, bytes)
        room.set(value, received)
        return { bytes: room, length: value.length }
      },
    }
  }
}

interface BodyReader {
  /**
   * Puts what comes next behind the bytes that are `received`, and tells how much it was: 0 at the end. Use `bytes` as
   * they come back.
   */
  next(bytes: Bytes, received: number): Promise<{ bytes: Bytes; length: number }>
}

type Bytes = Uint8Array<ArrayBuffer>

export function withRoomFor(length: number, bytes: Bytes): Bytes {
  if (length <= bytes.length) return bytes
  const larger = new Uint8Array(Math.max(length, 2 * bytes.length))
  larger.set(bytes)
  return larger
}
