import { orAborted } from '../platform/orAborted'
import { ask, startWorker } from '../platform/threads'
import type { DownloadInfoModel } from './DownloadInfoModel'
import type { PartReader } from './PartReader'
import workerAddress from './partWorker?worker&url'
import type { CipherKey } from './sessionCipher'

/** Starts a `PartReader` in a worker. The signal ends the worker. */
export function openPartReader(info: DownloadInfoModel, options: ReaderOptions): OpenReader {
  const { key, signal, onProgress } = options
  const worker = startWorker(workerAddress)
  worker.onmessage = ({ data }) => onProgress(data)
  signal.addEventListener('abort', () => worker.terminate())
  const run = <Answer>(task: Task) => orAborted(ask<Answer>(worker, task), signal)
  run({ step: 'begin', info: { ...info }, key }).catch(() => {})
  return {
    // A signal can't be sent to another thread. Instead, the signal ends the whole worker (see above).
    fetch: (part, address, { signal: _, ...init }) => run({ step: 'fetch', part, address, init }),
    take: (part) => run({ step: 'take', part }),
    join: (content) => run({ step: 'join', content }),
    finish: () => run({ step: 'finish' }),
  }
}

export interface ReaderOptions {
  readonly key: CipherKey
  readonly signal: AbortSignal
  /** Called with the number of bytes that have come since the last call. */
  onProgress(bytes: number): void
}

export type OpenReader = Pick<PartReader, 'fetch' | 'take' | 'join' | 'finish'>

export type Task =
  | { step: 'begin'; info: Pick<DownloadInfoModel, 'md5Checksum' | 'partsMd5Checksum'>; key: CipherKey }
  | { step: 'fetch'; part: number; address: string; init: RequestInit }
  | { step: 'take'; part: number }
  | { step: 'join'; content: Blob }
  | { step: 'finish' }
