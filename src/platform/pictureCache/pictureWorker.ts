import { inTime } from '../inTime'
import { answerQuestions } from '../threads'
import { downloadPicture } from './downloadPicture'
import { PictureStore } from './PictureStore'

// The index is in a worker, because only there the private file system is synchronous.

/** Null if pictures can't be stored here, only downloaded. If the code of SQLite is missing, `open` never settles. */
const opening = inTime(PictureStore.open(), 5000).catch(() => null)

/** The running downloads. Several requests for the same picture share one. */
const running = new Map<string, Promise<Blob>>()

/** Answers an address with its picture. The address `null` closes the index. */
answerQuestions<string | null>(async (address) => {
  if (address !== null) return share(address)
  ;(await opening)?.close()
})

function share(address: string) {
  const picture = running.get(address) ?? fetchPicture(address).finally(() => running.delete(address))
  running.set(address, picture)
  return picture
}

async function fetchPicture(address: string): Promise<Blob> {
  const store = await opening
  const known = store?.find(address)
  const stored = known && (await store?.read(known))
  if (known && stored && known.validUntil > Date.now()) return stored
  const { content, ...validity } = await downloadPicture(address, stored && known?.etag)
  if (!content && known && stored) {
    store?.prolong(known, validity.validUntil)
    return stored
  }
  if (!content) throw new Error(`No picture came from ${address}`)
  // A gateway may send a page instead of the picture. Don't store it, so that the next request gets the picture.
  if (content.type.startsWith('text/html')) return content
  // If the device has no room for the picture, it is returned all the same.
  await store?.write(address, content, validity).catch(() => {})
  return content
}
