import { RequestException } from '../../network/RequestException'
import { type Reply, request } from '../../network/request'
import { bytesToBase64 } from '../values/base64'
import { isMap, type JsonMap } from '../values/readers'
import type { MiniAppHost } from './MiniAppHost'

/** Sends the requests of a mini-program. The application adds nothing to them, not even its token. */
export class MiniAppRequestBridge {
  readonly #running = new Map<string, AbortController>()

  constructor(private readonly host: MiniAppHost) {}

  onPosted({ func, ...options }: JsonMap) {
    const { seqId } = options
    if (typeof seqId !== 'string') return
    if (func === 'request') void this.#request(seqId, options)
    if (func === 'abort') {
      this.#running.get(seqId)?.abort()
      this.host.invokeShim('onWxRequestAbort', seqId)
    }
  }

  async #request(seqId: string, { url, method = 'GET', header, data }: JsonMap) {
    if (typeof url !== 'string') return
    const running = new AbortController()
    this.#running.set(seqId, running)
    const answer = (name: string, value: unknown) => {
      if (!running.signal.aborted) this.host.invokeShim(name, seqId, value)
    }
    try {
      const headers = headersOf(header)
      const reply = await request(url, {
        method: String(method).toUpperCase(),
        headers,
        // Browsers send no body with these methods.
        body: /^(get|head)$/i.test(String(method)) ? undefined : bodyOf(data, headers),
        signal: AbortSignal.any([running.signal, this.host.ending]),
      })
      const isDone = reply.status >= 200 && reply.status < 300
      answer(isDone ? 'onWxRequestCallback' : 'onWxRequestFail', isDone ? replyOf(reply) : failureOf(reply))
    } catch (error) {
      answer('onWxRequestFail', error instanceof RequestException ? noReply : String(error))
    } finally {
      this.#running.delete(seqId)
    }
  }
}

const replyOf = ({ status, headers, bytes }: Reply) => ({
  data: bytes.length > 0 ? bytesToBase64(bytes) : null,
  header: Object.fromEntries(headers),
  statusCode: status,
})

const noReply = { data: null, header: null, statusCode: null }

/** After a failure, scripts expect a list of values for each header. */
const failureOf = (reply: Reply) => ({
  ...replyOf(reply),
  header: Object.fromEntries([...reply.headers].map(([name, value]) => [name, value.split(betweenValues)])),
})

/** Matches a comma between values, but not the one in a date. */
const betweenValues = /, (?!\d{2} \w{3} \d{4})/

const headersOf = (header: unknown) =>
  Object.fromEntries(
    Object.entries(isMap(header) ? header : {}).map(([name, value]) => [name, String(value)]),
  )

function bodyOf(data: unknown, headers: Record<string, string>) {
  const type = Object.entries(headers).find(([name]) => name.toLowerCase() === 'content-type')?.[1] ?? ''
  if (typeof data === 'string') return data
  if (type.toLowerCase().includes('multipart/form-data')) throw new Error('A form must come as a text')
  if (data === undefined || data === null) return undefined
  if (type.includes('x-www-form-urlencoded')) return `${new URLSearchParams(data as Record<string, string>)}`
  if (!type) headers['Content-Type'] = 'application/json'
  return JSON.stringify(data)
}
