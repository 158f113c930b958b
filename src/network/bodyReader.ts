/** Reads a body to where it is to stand. */
export function bodyReader(body: ReadableStream<Uint8Array>): BodyReader {
  try {
    const reader = body.getReader({ mode: 'byob' })
    return {
      async next(bytes, start) {
        const { value } = await reader.read(bytes.subarray(start))
        return value ? { bytes: new Uint8Array(value.buffer), length: value.length } : { bytes, length: 0 }
      },
    }
  } catch {
    // Not every browser can write there itself.
    const reader = body.getReader()
    return {
      async next(bytes, start) {
        const { value = new Uint8Array() } = await reader.read()
        const room = withRoomFor(start + value.length, bytes)
        room.set(value, start)
        return { bytes: room, length: value.length }
      },
    }
  }
}

interface BodyReader {
  /**
   * Puts what comes next into `bytes`, from `start` on, and tells how much it was: 0 at the end. Use `bytes` as they come
   * back.
   */
  next(bytes: Bytes, start: number): Promise<{ bytes: Bytes; length: number }>
}

type Bytes = Uint8Array<ArrayBuffer>

function withRoomFor(length: number, bytes: Bytes): Bytes {
  if (length <= bytes.length) return bytes
  const larger = new Uint8Array(length)
  larger.set(bytes)
  return larger
}
