/**
 * Starts a worker with the script at this address. After a failure the script is downloaded again, because the browser
 * may have cached only half of it.
 *
 *   import address from './pictureWorker?worker&url'
 */
export function startWorker(address: string) {
  const worker = new Worker(address, { type: 'module' })
  worker.addEventListener('error', () => void fetch(address, { cache: 'reload' }).catch(() => {}))
  return worker
}

/**
 * Sends a question to a worker and returns its answer. Several questions can be open at the same time.
 *
 *   const picture = await ask<Blob>(worker, address)
 */
export function ask<Answer>(worker: Worker, question: unknown): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const { port1, port2 } = new MessageChannel()
    const fail = ({ message }: ErrorEvent) => reject(new Error(message))
    worker.addEventListener('error', fail)
    port1.onmessage = ({ data }) => {
      port1.close()
      worker.removeEventListener('error', fail)
      if ('error' in data) reject(data.error)
      else resolve(data.answer)
    }
    worker.postMessage(question, [port2])
  })
}

/** Answers the questions of `ask`. Call this in the worker. */
export function answerQuestions<Question>(answer: (question: Question) => unknown) {
  addEventListener('message', async ({ data, ports: [port] }: MessageEvent<Question>) => {
    try {
      port?.postMessage({ answer: await answer(data) })
    } catch (error) {
      port?.postMessage({ error })
    }
  })
}
