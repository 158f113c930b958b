import type { DownloadInfoModel } from './DownloadInfoModel'
import type { FetchedPart, PartReader } from './PartReader'
import type { CipherKey } from './sessionCipher'

/** A reader in a worker, which ends with the signal. Bytes change hands without a copy. */
export function openPartReader(info: DownloadInfoModel, options: ReaderOptions): OpenReader {
  const { key, signal, onProgress } = options
  const worker = new Worker(new URL('./partWorker.ts', import.meta.url), { type: 'module' })
  signal.addEventListener('abort', () => worker.terminate())
  const ended = abortOf(signal)
  const ask = <Result>(task: Task, handedOver: Transferable[] = []) => {
    const answer = new Promise<Result>((resolve, reject) => {
      worker.onerror = ({ message }) => reject(new Error(message))
      worker.onmessage = ({ data }) => {
        if ('progress' in data) onProgress(data.progress)
        else if ('error' in data) reject(data.error)
        else resolve(data.result)
      }
    })
    worker.postMessage(task, handedOver)
    return Promise.race([answer, ended])
  }
  worker.postMessage({ step: 'begin', info: { ...info }, key } satisfies Task)
  return {
    fetch: (address, { signal, ...init }, room) =>
      Promise.race([
        ask<FetchedPart>({ step: 'fetch', address, init, room }, room ? [room] : []),
        abortOf(signal),
      ]),
    read: (part) => ask({ step: 'read', part }),
    add: (bytes) => ask({ step: 'add', bytes }, [bytes.buffer]),
    finish: () => ask({ step: 'finish' }),
  }
}

/** A signal can't go to another thread. */
function abortOf(signal?: AbortSignal | null) {
  const aborted = new Promise<never>((_, reject) => {
    signal?.addEventListener('abort', () => reject(signal.reason), { once: true })
  })
  aborted.catch(() => {})
  return aborted
}

export interface ReaderOptions {
  readonly key: CipherKey
  readonly signal: AbortSignal
  /** How many bytes have come since the last time. */
  onProgress(bytes: number): void
}

/** It takes one task at a time. */
export type OpenReader = Pick<PartReader, 'fetch' | 'read' | 'add' | 'finish'>

export type Task =
  | { step: 'begin'; info: Pick<DownloadInfoModel, 'md5Checksum' | 'partsMd5Checksum'>; key: CipherKey }
  | { step: 'fetch'; address: string; init: RequestInit; room?: ArrayBuffer }
  | { step: 'read'; part: number }
  | { step: 'add'; bytes: Uint8Array<ArrayBuffer> }
  | { step: 'finish' }
