import type { IncomingHttpHeaders, ServerResponse } from 'node:http'
import { Refusal, Reply } from './Call'
import type { Received } from './received'
import { withoutSlash } from './services'

/** A service call as the bank received it. */
export interface RecordedRequest {
  readonly method: string
  /** The setting that holds the address it came to: "BASE_URL_SIGN". */
  readonly base: string
  readonly path: string
  readonly query: Readonly<Record<string, string | string[]>>
  readonly headers: IncomingHttpHeaders
  /** Deciphered. */
  readonly body: unknown
}

/** How the next calls of a path are answered. */
export interface PreparedReply {
  readonly path: string
  readonly status?: number
  /** The whole body: usually an envelope, a text as it is. */
  readonly reply?: unknown
  /** In milliseconds. */
  readonly delay?: number
  /** How many calls; 1 unless told. */
  readonly times?: number
}

/** The calls under "/practice/": through them a test sees and steers what the application meets. */
export class ControlDoor {
  readonly #pages = new Set<ServerResponse>()
  #requests: RecordedRequest[] = []
  #replies: PreparedReply[] = []
  #waitingPushes: string[] = []

  constructor(private readonly resetBank: () => void) {}

  answer({ method, pathname, query, bytes }: Received): Reply {
    const call = `${method} ${pathname}`
    const path = withoutSlash(query.get('path') ?? '')
    if (call === 'GET /practice/requests') {
      return new Reply(this.#requests.filter((request) => !path || request.path === path))
    }
    if (call === 'POST /practice/replies') this.#prepare(JSON.parse(bytes.toString()))
    else if (call === 'POST /practice/push') this.#push(JSON.stringify(JSON.parse(bytes.toString()).data))
    else if (call === 'POST /practice/forget') this.#forget()
    else if (call === 'POST /practice/reset') {
      this.#forget()
      this.resetBank()
    } else throw new Refusal('404', `The control door has no "${call}"`, 404)
    return new Reply({})
  }

  record(request: RecordedRequest) {
    this.#requests.push(request)
  }

  /** What a test has prepared for this call. */
  takeReply(path: string): PreparedReply | undefined {
    const index = this.#replies.findIndex((reply) => reply.path === path)
    return index < 0 ? undefined : this.#replies.splice(index, 1)[0]
  }

  /** `GET /practice/pushes`: sends the page the data of every push message as a server-sent event. */
  listen(page: ServerResponse) {
    page.writeHead(200, { 'Content-Type': 'text/event-stream', 'Cache-Control': 'no-store' }).flushHeaders()
    this.#pages.add(page)
    page.on('close', () => this.#pages.delete(page))
    for (const message of this.#waitingPushes.splice(0)) this.#push(message)
  }

  /** As with a real push service, a message waits for a device that is away. */
  #push(message: string) {
    if (this.#pages.size === 0) this.#waitingPushes.push(message)
    for (const page of this.#pages) page.write(`data: ${message}\n\n`)
  }

  #prepare({ times = 1, ...reply }: PreparedReply) {
    if (!reply.path) throw new Refusal('400', 'A prepared reply needs the "path" of its call', 400)
    const prepared = { ...reply, path: withoutSlash(reply.path) }
    this.#replies.push(...Array.from({ length: times }, () => prepared))
  }

  #forget() {
    this.#requests = []
    this.#replies = []
    this.#waitingPushes = []
  }
}
