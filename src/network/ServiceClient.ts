import { eventBus } from '../state/EventBus'
import type { Session } from '../state/Session'
import { SessionExpired } from '../state/SessionWatcher'
import { RequestException } from './RequestException'
import { type RequestOptions, request } from './request'

/** The base of all service clients. It adds the bearer token, and cancels calls when the session ends. */
export abstract class ServiceClient {
  #calls = new AbortController()

  /** Like `send`, but if the service refuses the token, the person has to sign in again. */
  protected async call(
    session: Session,
    address: string,
    { headers, mayRefuse, ...options }: ServiceOptions,
  ) {
    try {
      return await this.send(session, address, {
        ...options,
        headers: { 'Content-Type': 'application/json;charset=UTF-8', ...headers },
      })
    } catch (error) {
      if (session.accessToken && !mayRefuse && isTokenRefused(error)) this.#expire(session)
      throw error
    }
  }

  /** Throws an error for a status other than 2xx. */
  protected async send(session: Session, address: string, { headers, signal, ...options }: RequestOptions) {
    const signals = [session.ending, this.#calls.signal, signal].filter((each) => each !== undefined)
    const reply = await request(address, {
      ...options,
      headers: { ...headers, Authorization: `Bearer ${session.accessToken}` },
      signal: AbortSignal.any(signals),
    })
    if (reply.status < 200 || reply.status > 299) throw RequestException.ofStatus(reply)
    return reply
  }

  #expire(session: Session) {
    this.#calls.abort()
    this.#calls = new AbortController()
    session.watcher.stop()
    eventBus.fire(new SessionExpired())
  }
}

export interface ServiceOptions extends RequestOptions {
  /** For services that also use the status 401 or 403 for other refusals: the session then goes on. */
  readonly mayRefuse?: boolean
}

const isTokenRefused = (error: unknown) =>
  error instanceof RequestException && (error.reply?.status === 401 || error.reply?.status === 403)
