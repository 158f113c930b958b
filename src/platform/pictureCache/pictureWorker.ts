import { answerQuestions } from '../threads'
import { downloadPicture } from './downloadPicture'
import { PictureStore } from './PictureStore'

// The index lives in a worker: only there the private file system answers at once.

/** Null where the pictures can only be downloaded. */
const opening = PictureStore.open().catch(() => null)

/** Two who want the same picture share it. */
const running = new Map<string, Promise<Blob>>()

/** Null closes the index. */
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
  // Where the device has no room for it, it is there all the same.
  await store?.write(address, content, validity).catch(() => {})
  return content
}
