import type { DownloadInfoModel } from './DownloadInfoModel'
import type { PartReader } from './PartReader'
import type { CipherKey } from './sessionCipher'

/** A reader in a worker, which ends with the signal. Bytes change hands without a copy. */
export function openPartReader(info: DownloadInfoModel, key: CipherKey, signal: AbortSignal): OpenReader {
  const worker = new Worker(new URL('./partWorker.ts', import.meta.url), { type: 'module' })
  const ended = new Promise<never>((_, reject) => {
    signal.addEventListener('abort', () => {
      worker.terminate()
      reject(signal.reason)
    })
  })
  ended.catch(() => {})
  const ask = <Result>(task: Task, handedOver: Transferable[] = []) => {
    const answer = new Promise<Result>((resolve, reject) => {
      worker.onerror = ({ message }) => reject(new Error(message))
      worker.onmessage = ({ data }) => ('error' in data ? reject(data.error) : resolve(data.result))
    })
    worker.postMessage(task, handedOver)
    return Promise.race([answer, ended])
  }
  worker.postMessage({ step: 'begin', info: { ...info }, key } satisfies Task)
  return {
    read: (part, enciphered) => ask({ step: 'read', part, enciphered }),
    add: (bytes) => ask({ step: 'add', bytes }, [bytes.buffer]),
    finish: () => ask({ step: 'finish' }),
  }
}

/** It takes one task at a time. */
export type OpenReader = Pick<PartReader, 'read' | 'add' | 'finish'>

export type Task =
  | { step: 'begin'; info: Pick<DownloadInfoModel, 'md5Checksum' | 'partsMd5Checksum'>; key: CipherKey }
  | { step: 'read'; part: number; enciphered: Blob }
  | { step: 'add'; bytes: Uint8Array<ArrayBuffer> }
  | { step: 'finish' }
