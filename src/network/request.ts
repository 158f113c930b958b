import { line } from '../platform/quietLine'
import { RequestException } from './RequestException'
import { sendForm } from './sendForm'

/**
 * Sends a request and returns the whole answer, whatever its status. All calls to services go through this function.
 * Each call has a time limit. A cancelled call throws an error that nobody shows (`isCancelled`), even if its answer
 * has come.
 */
export async function request(address: string, options: RequestOptions): Promise<Reply> {
  const { method = 'POST', headers = {}, body, signal, timeout = 30_000, onProgress, send = fetch } = options
  const silence = new AbortController()
  let timer = setTimeout(() => silence.abort(), timeout + sendingTime(body))
  const waitOn = () => {
    clearTimeout(timer)
    timer = setTimeout(() => silence.abort(), timeout)
  }
  const ending = AbortSignal.any(signal ? [signal, silence.signal] : [silence.signal])
  const log = requestLog.open?.(address, options)
  const isOffline = globalThis.navigator?.onLine === false
  line.openRequests++
  try {
    const response = await (body instanceof FormData && canWatchSending
      ? sendForm(address, { headers, body, signal: ending }, waitOn)
      : send(address, {
          method,
          headers,
          body,
          signal: ending,
          // Personal data must not stay in the browser: neither cookies nor copies of replies.
          credentials: 'omit',
          cache: 'no-store',
        }))
    const bytes = await receive(response, (received, total) => {
      waitOn()
      onProgress?.(received, total)
    })
    signal?.throwIfAborted()
    const reply = new Reply(response.status, response.headers, bytes)
    log?.(reply)
    return reply
  } catch (error) {
    signal?.throwIfAborted()
    const failure = failureOf(error, silence.signal.aborted, isOffline)
    log?.(failure)
    throw failure
  } finally {
    clearTimeout(timer)
    line.openRequests--
  }
}

/** Whether the progress of sending can be followed: in all browsers, but not in Node. */
const canWatchSending = 'XMLHttpRequest' in globalThis

export interface RequestOptions {
  readonly method?: string
  readonly headers?: Readonly<Record<string, string>>
  readonly body?: string | FormData | URLSearchParams | Blob
  readonly signal?: AbortSignal
  /** After how many milliseconds without any data the request fails. The time for sending the body isn't counted. */
  readonly timeout?: number
  /** `total` is 0 if it is unknown. */
  readonly onProgress?: (received: number, total: number) => void
  /** Used instead of `fetch`, for example to receive a large answer in another thread. */
  readonly send?: (address: string, init: RequestInit) => Promise<Response>
}

export class Reply {
  constructor(
    readonly status: number,
    readonly headers: Headers,
    readonly bytes: Uint8Array<ArrayBuffer>,
  ) {}

  get text() {
    return new TextDecoder().decode(this.bytes)
  }
}

/**
 * `open` is called for each request. The function that it returns is called with the outcome, unless the request was
 * cancelled.
 */
export const requestLog: {
  open: ((address: string, options: RequestOptions) => (outcome: Reply | RequestException) => void) | null
} = { open: null }

async function receive({ headers, body }: Response, onProgress: (received: number, total: number) => void) {
  const total = Number(headers.get('Content-Length'))
  let received = 0
  onProgress(received, total)
  const count = new TransformStream<Uint8Array, Uint8Array<ArrayBuffer>>({
    transform(part, counted) {
      received += part.length
      onProgress(received, total)
      counted.enqueue(part as Uint8Array<ArrayBuffer>)
    },
  })
  return new Uint8Array(await new Response(body?.pipeThrough(count)).arrayBuffer())
}

/**
 * Returns the milliseconds to allow for sending a body, whose progress `fetch` doesn't report. Even a slow mobile line
 * sends 32 bytes in a millisecond. Forms need none: `sendForm` reports their progress.
 */
function sendingTime(body: RequestOptions['body']) {
  if (body instanceof FormData) return 0
  const bytes = body instanceof Blob ? body.size : `${body ?? ''}`.length
  return bytes / 32
}

/**
 * Makes the exception for a failed request. "Offline" means that the device had no connection at the start, so nothing
 * was sent. If the connection broke later, the request may have arrived.
 */
function failureOf(error: unknown, isLate: boolean, isOffline: boolean) {
  if (isLate) return new RequestException(0, 'No answer in time', error)
  const message = error instanceof Error ? error.message : ''
  return new RequestException(isOffline ? 1 : 2, message, error)
}
