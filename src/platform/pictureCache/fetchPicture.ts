import { inTime } from '../inTime'
import { ask, startWorker } from '../threads'
import { downloadPicture } from './downloadPicture'
import workerAddress from './pictureWorker?worker&url'

/**
 * A picture from any address. It stays on this device as long as its server says, else a week, and is then asked
 * about again. Pictures that come inside a reply don't belong here.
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

/** At sign-out, and before another person signs in. */
export function clearPictures() {
  clearing = clearing.then(removeAll)
  return clearing
}

// Facts about the device, not about a person: one worker has its pictures.
let worker: Worker | undefined
let clearing = Promise.resolve()

function startPictureWorker() {
  const started = startWorker(workerAddress)
  // Its code didn't come: no network, or a newer version has replaced it. The next picture tries again.
  started.addEventListener('error', () => {
    if (worker === started) worker = undefined
  })
  return started
}

/** Plain http has no private file system. */
const hasFiles = () => Boolean(globalThis.navigator?.storage?.getDirectory)

async function removeAll() {
  if (!hasFiles()) return
  const running = worker
  worker = undefined
  if (running) {
    // It closes its index. The next person's pictures don't wait long for one whose code is still on its way.
    await inTime(ask(running, null), 5000).catch(() => {})
    running.terminate()
  }
  try {
    const root = await navigator.storage.getDirectory()
    await root.removeEntry('pictures', { recursive: true })
  } catch {
    // There are none, or another tab of the same person uses them, and will remove them.
  }
}
