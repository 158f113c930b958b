/** Returns the bytes of a picture that came as "data:image/png;base64,…". Null if they can't be read. */
export function decodeDataUriBase64(text: string): Uint8Array<ArrayBuffer> | null {
  const start = text.indexOf(marker)
  if (start < 0) return null
  try {
    return Uint8Array.from(atob(text.slice(start + marker.length)), (character) => character.charCodeAt(0))
  } catch {
    return null
  }
}

const marker = 'base64,'
