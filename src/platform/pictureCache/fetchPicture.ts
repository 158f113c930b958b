import { inTime } from '../inTime'
import { ask, startWorker } from '../threads'
import { downloadPicture } from './downloadPicture'
import workerAddress from './pictureWorker?worker&url'

/**
 * Returns a picture from any address, and stores it on this device. It stays valid as long as its server says, by
 * default a week. After that the server is asked whether the picture has changed. Pictures that a service returns
 * inside its data don't need this.
 *
 *   const picture = await fetchPicture('https://example.com/banner.png')
 */
export async function fetchPicture(address: string): Promise<Blob> {
  await clearing
  if (!hasFiles()) {
    const { content } = await downloadPicture(address)
    return content as Blob
  }
  worker ??= startPictureWorker()
  return ask(worker, address)
}

/** Removes all pictures. Call this at sign-out, and before another person signs in. */
export function clearPictures() {
  clearing = clearing.then(removeAll)
  return clearing
}

// One worker loads and stores all pictures. It belongs to the device, not to a person.
let worker: Worker | undefined
let clearing = Promise.resolve()

function startPictureWorker() {
  const started = startWorker(workerAddress)
  // Without a connection or after a new release, the worker's code can't be loaded. The next picture tries again.
  started.addEventListener('error', () => {
    if (worker === started) worker = undefined
  })
  return started
}

/** On plain http there is no private file system. */
const hasFiles = () => Boolean(globalThis.navigator?.storage?.getDirectory)

async function removeAll() {
  if (!hasFiles()) return
  const running = worker
  worker = undefined
  if (running) {
    // Let the worker close its index. Don't wait long: its code may still be loading, and the next person's pictures
    // wait for this.
    await inTime(ask(running, null), 5000).catch(() => {})
    running.terminate()
  }
  try {
    const root = await navigator.storage.getDirectory()
    await root.removeEntry('pictures', { recursive: true })
  } catch {
    // There are no pictures, or another tab of the same person still uses them. That tab will remove them.
  }
}
