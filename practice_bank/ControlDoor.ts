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

export interface RecordedRequest {
  readonly method: string
  /** The setting that holds the address of the called service, such as "BASE_URL_SIGN". */
  readonly base: string
  readonly path: string
  readonly query: Readonly<Record<string, string | string[]>>
  readonly headers: IncomingHttpHeaders
  /** The deciphered body. */
  readonly body: unknown
}

/** A reply that a test has prepared for the next calls of a path. */
export interface PreparedReply {
  readonly path: string
  /** Whether the bank also carries out the call. By default it only sends this reply. */
  readonly afterWork?: boolean
  /** Whether the connection breaks, so that the application gets no answer. */
  readonly isLost?: boolean
  readonly status?: number
  /** The whole body of the answer, usually an envelope. A string is sent as it is. */
  readonly reply?: unknown
  /** In milliseconds. */
  readonly delay?: number
  /** How many calls get this reply. 1 by default. */
  readonly times?: number
}

/** Answers the calls under "/practice/". Tests use them to read the application's requests and to prepare replies. */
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

  /** Returns and removes the reply that a test has prepared for this call. */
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

  /** Like a real push service, this keeps messages until a page is connected. */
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
