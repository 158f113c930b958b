import { envValue } from './configuration'
import { inTime } from './inTime'
import { isCancelled } from './isCancelled'
import { Logger } from './Logger'

export interface CrashReport {
  readonly exception: string
  readonly stack: string
  /** The file and line, if there is no stack. */
  readonly reason: string
  readonly isFatal: boolean
  /** The person who was signed in, or "". */
  readonly userName: string
}

type SendReport = (report: CrashReport) => void

/** Returns a function that connects to the server for reports. Null if the settings contain no address for it. */
const toServer = () => {
  const address = envValue('CRASH_REPORTS', '')
  return address ? async () => (await inTime(import('./crashReports'))).connectCrashReports(address) : null
}

/** Reports every error that nobody caught. */
export class CrashReporter {
  #connect: (() => Promise<SendReport>) | null = null
  #report: SendReport | undefined
  #hasStarted = false
  #userName = ''
  readonly #waiting: CrashReport[] = []

  constructor(private readonly server = toServer) {}

  /**
   * Call this first at the start. An error before the first page is shown counts as fatal, because nothing works then.
   */
  init(page: EventTarget = window) {
    this.#connect = this.server()
    if (!this.#connect) return
    page.addEventListener('error', (event) => {
      const { error, message, filename, lineno } = event as ErrorEvent
      const isFatal = !this.#hasStarted
      if (error) this.#record(error, { isFatal })
      // Errors in workers and in scripts of other origins arrive only as a message. So does a ResizeObserver loop,
      // which isn't an error.
      else if (!message.startsWith('ResizeObserver loop'))
        this.#record(message, { isFatal, reason: `${filename}:${lineno}` })
    })
    page.addEventListener('unhandledrejection', (event) => {
      this.#record((event as PromiseRejectionEvent).reason)
    })
  }

  /** Call this when the first page is shown. Reports are sent from now on, so that they don't delay the page. */
  async started() {
    this.#hasStarted = true
    await this.#send()
  }

  setUserIdentifier(userName: string) {
    this.#userName = userName.trim().toLowerCase()
  }

  #record(error: unknown, { isFatal = false, reason = '' } = {}) {
    if (isCancelled(error)) return
    const stack = (error instanceof Error && error.stack) || new Error().stack || ''
    const message = error instanceof Error ? error.message : ''
    this.#waiting.push({
      exception: withoutData(String(error)),
      // In Chromium, the stack begins with the message.
      stack: withoutQueries(stack.replace(message, withoutData)),
      reason: withoutQueries(reason),
      isFatal,
      userName: this.#userName,
    })
    if (this.#hasStarted) void this.#send()
  }

  /** Sends the waiting reports. If the code for this can't be loaded, they are sent with the next report. */
  async #send() {
    try {
      this.#report ??= await this.#connect?.()
      for (const report of this.#waiting.splice(0)) this.#report?.(report)
    } catch (error) {
      Logger.error('CrashReporter', error)
    }
  }
}

/** Removes queries from addresses, because they may contain tokens and names. */
const withoutQueries = (text: string) => text.replaceAll(/(:\/\/[^\s?#)]*)[?#]\S*/g, '$1')

/**
 * Some errors quote what they could not read, such as a reply or a document. So the message is cut where quoted data
 * may begin.
 */
const withoutData = (message: string) => withoutQueries(message).split(/["{<[]|[^ -~]/)[0] ?? ''
