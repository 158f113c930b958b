import { RequestException } from './RequestException'
import { sendForm } from './sendForm'

/**
 * The one way out of the application: sends a request and gives the whole answer, whatever its status.
 * Every wait ends. A cancelled call fails, even when its answer has come, with an error that nobody shows
 * (`isCancelled`).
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
  try {
    const response = await (body instanceof FormData && canWatchSending
      ? sendForm(address, { headers, body, signal: ending }, waitOn)
      : send(address, {
          method,
          headers,
          body,
          signal: ending,
          // Nothing of a person may stay in the browser: no cookies, no copies of replies.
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
  }
}

/** In all browsers. */
const canWatchSending = 'XMLHttpRequest' in globalThis

export interface RequestOptions {
  readonly method?: string
  readonly headers?: Readonly<Record<string, string>>
  readonly body?: string | FormData | URLSearchParams | Blob
  readonly signal?: AbortSignal
  /** Milliseconds without any sign of the service. Sending the body doesn't count. */
  readonly timeout?: number
  /** `total` is 0 while nobody knows it. */
  readonly onProgress?: (received: number, total: number) => void
  /** In place of `fetch`: another thread, for what would be too much for the page's own. */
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

/** Hears of each request, and then what came of it. A cancelled one ends without a word. */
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

/** Nobody tells how far a text has gone. Even a slow mobile line takes 32 bytes in a millisecond. */
const sendingTime = (body: RequestOptions['body']) =>
  body instanceof FormData ? 0 : (body instanceof Blob ? body.size : `${body ?? ''}`.length) / 32

/** A line that is lost later may have taken the request along: only from a device without one nothing has gone out. */
function failureOf(error: unknown, isLate: boolean, isOffline: boolean) {
  if (isLate) return new RequestException(0, 'No answer in time', error)
  const message = error instanceof Error ? error.message : ''
  return new RequestException(isOffline ? 1 : 2, message, error)
}
