/** Reads a body into memory that the caller provides. */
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
    // Some browsers can't write into the given memory, so the bytes are copied.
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
   * Reads the next bytes into `bytes`, from `start` on. `length` is their number, and 0 at the end. Go on with the
   * returned `bytes`: the memory may have been replaced.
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
