import type { IncomingHttpHeaders, ServerResponse } from 'node:http'
import type { Bank } from './Bank'
import { Refusal, Reply } from './Call'
import { newPasswords } from './calls/signIn'
import { approveAtAuthority, registerAtAuthority } from './cloudAuthority'
import { crashPath, readCrash } from './crashes'
import { personCalled } from './data/people'
import { beginElsewhere } from './deviceSignatures'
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
  /** The bank does what it is asked for, and only then answers so. Otherwise the answer takes the place of the work. */
  readonly afterWork?: boolean
  /** No answer comes: the connection breaks. */
  readonly isLost?: boolean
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
  #crashes: unknown[] = []

  constructor(private readonly resetBank: () => void) {}

  answer({ method, pathname, query, bytes }: Received, bank: Bank): Reply {
    const body = () => JSON.parse(bytes.toString())
    const path = withoutSlash(query.get('path') ?? '')
    const calls: Readonly<Record<string, () => unknown>> = {
      'GET /practice/requests': () => this.#requests.filter((request) => !path || request.path === path),
      'GET /practice/crashes': () => this.#crashes,
      [`POST ${crashPath}`]: () => void this.#crashes.push(readCrash(bytes)),
      'POST /practice/replies': () => this.#prepare(body()),
      'POST /practice/push': () => this.push(body().data),
      'POST /practice/verification': () =>
        beginElsewhere(bank, { ...body(), person: personCalled(body().userName) }),
      'POST /practice/authority/register': () => registerAtAuthority(bank, body()),
      'POST /practice/authority/approve': () => approveAtAuthority(bank, body()),
      'POST /practice/password': () => void newPasswords(bank).set(body().userName, body().password),
      'POST /practice/forget': () => this.#forget(),
      'POST /practice/reset': () => {
        this.#forget()
        this.resetBank()
      },
    }
    const answer = calls[`${method} ${pathname}`]
    if (!answer) throw new Refusal('404', `The control door has no "${method} ${pathname}"`, 404)
    return new Reply(answer() ?? {})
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
    for (const message of this.#waitingPushes.splice(0)) this.#send(message)
  }

  push(data: object) {
    this.#send(JSON.stringify(data))
  }

  /** As with a real push service, a message waits for a device that is away. */
  #send(message: string) {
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
    this.#crashes = []
  }
}
