import { downloadPicture } from './downloadPicture'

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
  worker ??= startWorker()
  return ask(worker, address) as Promise<Blob>
}

/** At sign-out, and before another person signs in. */
export function clearPictures() {
  clearing = clearing.then(removeAll)
  return clearing
}

// Facts about the device, not about a person: one worker has its pictures.
let worker: Worker | undefined
let clearing = Promise.resolve()

function startWorker() {
  const started = new Worker(new URL('./pictureWorker.ts', import.meta.url), { type: 'module' })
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
    await ask(running, null).catch(() => {})
    running.terminate()
  }
  const root = await navigator.storage.getDirectory()
  // There are none, or another tab of the same person uses them, and will remove them.
  await root.removeEntry('pictures', { recursive: true }).catch(() => {})
}

/** Null closes the index. */
const ask = (worker: Worker, address: string | null) =>
  new Promise((resolve, reject) => {
    const { port1, port2 } = new MessageChannel()
    const fail = ({ message }: ErrorEvent) => reject(new Error(message))
    worker.addEventListener('error', fail)
    port1.onmessage = ({ data }) => {
      port1.close()
      worker.removeEventListener('error', fail)
      if ('error' in data) reject(data.error)
      else resolve(data.picture)
    }
    worker.postMessage(address, [port2])
  })
