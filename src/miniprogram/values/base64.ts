export function bytesToBase64(bytes: Uint8Array) {
  let binary = ''
  // A call can't take all bytes of a large file at once.
  for (let start = 0; start < bytes.length; start += 8192) {
    binary += String.fromCharCode(...bytes.subarray(start, start + 8192))
  }
  return btoa(binary)
}

export const base64ToBytes = (text: string) => Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0))
