/**
 * Whether a JPEG or PNG is complete. Browsers draw a missing part white, so a damaged scan would look like an almost
 * empty page. Returns true for all other kinds of pictures.
 */
export function isWholePicture(content: ArrayBuffer) {
  const bytes = new DataView(content)
  if (bytes.byteLength < 8) return false
  if (bytes.getUint32(0) === 0x89504e47) return hasPngEnd(bytes)
  return bytes.getUint16(0) !== 0xffd8 || hasJpegEnd(new Uint8Array(content))
}

/** A PNG consists of chunks. Each has a length, a type, that many bytes and a checksum. */
function hasPngEnd(bytes: DataView) {
  const end = 0x49454e44 // "IEND"
  for (let at = 8; at + 8 <= bytes.byteLength; at += 12 + bytes.getUint32(at)) {
    if (bytes.getUint32(at + 4) === end) return true
  }
  return false
}

/**
 * Marks divide a JPEG into segments. A segment may contain a smaller picture with an end of its own, so skip its
 * content. The picture itself is between the segments. Cameras may write further data after the end.
 */
function hasJpegEnd(bytes: Uint8Array) {
  let at = bytes.indexOf(0xff, 2)
  while (at >= 0 && at + 1 < bytes.length) {
    const mark = bytes[at + 1] ?? 0
    if (mark === 0xd9) return true
    const isInPicture = mark === 0 || (mark >= 0xd0 && mark <= 0xd7)
    const length = isInPicture ? 0 : ((bytes[at + 2] ?? 0) << 8) | (bytes[at + 3] ?? 0)
    at = bytes.indexOf(0xff, mark === 0xff ? at + 1 : at + 2 + length)
  }
  return false
}
