import { fileExtensionOf } from '../models/fileNames'
import { RecordError } from '../models/record'
import { describeDevice } from '../platform/device'
import { inTime } from '../platform/inTime'
import { type Session, SessionStore } from '../state/Session'
import { BodyCommonParams, ResponseCommon, SignErrorDataMessage } from './envelopes'
import type { RequestOptions } from './request'
import { requestId } from './requestId'
import { ServiceClient, type ServiceOptions } from './ServiceClient'
import { addressOf, type Query, type ServicePath, serviceAddress } from './servicePaths'

/**
 * Calls the bank's services. Each repository gets its own client from `registry.get(ApiClient)`:
 *
 *   const page = await this.client.ask('document/v1.0/search', body, { query: { page: 0 }, signal })
 *   return DocumentPage.fromJson(page)
 *
 * The body is a record or any JSON, and is always enciphered. A string is not converted to JSON: if a service expects
 * an empty JSON string, pass '""'.
 *
 * Don't add an `await` before a request unless it is needed. It could delay the first requests of a page until the
 * browser has drawn the page.
 */
export class ApiClient extends ServiceClient {
  /**
   * Called when the access token is about to expire, once for all waiting calls. Does nothing, because the services
   * can't renew tokens: the session ends with its token.
   */
  static refreshToken = async (_session: Session) => {}

  /**
   * Returns the decoded data of the reply. If the service refuses, this throws an error with the message `failure`. Its
   * `cause` is the whole reply.
   */
  async ask(path: ServicePath, body?: unknown, options: AskOptions = {}): Promise<unknown> {
    const { failure, parse, ...others } = options
    return dataOf(await this.post(path, body, others), failure, parse)
  }

  /** Returns the whole reply, even if the service refuses. */
  async post(path: ServicePath, body?: unknown, options: BodyOptions = {}): Promise<ResponseCommon> {
    const session = SessionStore.current
    return openedEnvelope((await this.#post(session, path, body, options)).text, session)
  }

  async get(path: ServicePath, { query, ...options }: CallOptions = {}): Promise<ResponseCommon> {
    const session = SessionStore.current
    const reply = await this.#call(session, addressOf(path, query), { ...options, method: 'GET' })
    return openedEnvelope(reply.text, session)
  }

  /** Returns the bytes of a file or of one part of it, still enciphered with the session key. */
  async download(path: ServicePath, body: unknown, options: DownloadOptions = {}) {
    return (await this.#post(SessionStore.current, path, body, options)).bytes
  }

  /**
   * Sends files to the file service in one form, and returns the decoded data of the reply. Photos from phones get new
   * names with numbers from `firstNumber` on. If the service refuses the token, the session doesn't end.
   */
  async uploadFiles(path: string, files: readonly File[], options: UploadOptions = {}): Promise<unknown> {
    const { firstNumber = 1, ...others } = options
    const session = SessionStore.current
    const body = new FormData()
    for (const [index, file] of files.entries()) {
      const content = new Blob([file], { type: 'application/octet-stream' })
      body.append('files', content, await uploadName(file.name, firstNumber + index))
    }
    const reply = await this.send(session, serviceAddress('BASE_URL_FILE', path), {
      timeout: 60_000,
      ...others,
      headers: { 'x-request-id': requestId() },
      body,
    })
    return dataOf(await openedEnvelope(reply.text, session))
  }

  async #post(session: Session, path: ServicePath, body: unknown, options: DownloadOptions) {
    const { query, handsOverKey = false, ...others } = options
    const address = addressOf(path, query)
    const { encryptWithSessionKey, sessionKeyFor } = cipher ?? (await loadCipher())
    const text = typeof body === 'string' ? body : JSON.stringify(body)
    const strPublicKey = session.serverPublicKey
    const envelope = new BodyCommonParams({
      data: text === undefined ? null : encryptWithSessionKey(text, session),
      strPublicKey,
      aesKey: handsOverKey ? await sessionKeyFor(strPublicKey, session) : null,
    })
    return this.#call(session, address, { ...others, body: envelope.toJsonText() })
  }

  async #call(session: Session, address: string, options: ServiceOptions) {
    if (!session.accessTokenIsValid && session.accountType) await renewedToken(session)
    return this.call(session, address, {
      ...options,
      headers: { 'x-request-id': requestId(), 'x-qx-user': headerText(session.userName) },
    })
  }
}

export interface CallOptions extends Pick<RequestOptions, 'signal' | 'timeout' | 'onProgress'> {
  readonly query?: Query
}

export interface BodyOptions extends CallOptions {
  /** Sends the session key, enciphered with the service's public key. Few calls need this. */
  readonly handsOverKey?: boolean
}

export interface DownloadOptions extends BodyOptions, Pick<ServiceOptions, 'send' | 'mayRefuse'> {}

interface AskOptions extends BodyOptions {
  readonly failure?: string
  /** Used instead of `JSON.parse`. For example, `parseInOrder` keeps the order of numeric keys. */
  readonly parse?: (text: string) => unknown
}

export interface UploadOptions extends Pick<RequestOptions, 'signal' | 'timeout'> {
  readonly firstNumber?: number
}

/** Encodes all letters that a header can't hold, such as Vietnamese ones. */
export const headerText = (text: string) => text.replace(/[^\x20-\x7e]+/g, encodeURIComponent)

let cipher: typeof import('./sessionCipher') | undefined

/** Loads the ciphers with the first call, so that the sign-in page doesn't wait for them. */
async function loadCipher() {
  cipher = await inTime(import('./sessionCipher'))
  return cipher
}

async function openedEnvelope(text: string, session: Session) {
  const reply = ResponseCommon.parse(text)
  if (!reply.isSecurity || reply.data instanceof SignErrorDataMessage) return reply
  const { decryptWithSessionKey } = cipher ?? (await loadCipher())
  const opened = () => reply.with({ data: decryptWithSessionKey(reply.data as string, session) })
  return reply.isSuccess ? readable(reply, opened) : opened()
}

/** Returns the data of a reply. Only its `errorCode` decides whether the call has succeeded. */
function dataOf(reply: ResponseCommon, failure = 'error get', parse?: AskOptions['parse']) {
  if (!reply.isSuccess) throw new Error(failure, { cause: reply })
  return readable(reply, () => reply.decodedData(parse))
}

/**
 * Throws a `RecordError` for data that can't be read. This error tells `Outcome` that the call itself has succeeded.
 */
function readable<Read>({ data }: ResponseCommon, read: () => Read) {
  try {
    return read()
  } catch {
    throw new RecordError('ResponseCommon.data', 'readable data', data)
  }
}

async function renewedToken(session: Session) {
  session.renewal ??= ApiClient.refreshToken(session).finally(() => {
    session.renewal = null
  })
  await session.renewal
}

/** Renames photos, because the pickers of phones give them meaningless names. */
async function uploadName(name: string, number: number) {
  if (!/image_picker|scaled_/.test(name)) return name
  const { os } = await describeDevice()
  return `Image_${os === 'ios' ? 'IOS' : 'Android'}_${number}${fileExtensionOf(name)}`
}
