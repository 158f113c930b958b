import { envValue } from './configuration'
import { inTime } from './inTime'
import { isCancelled } from './isCancelled'
import { Logger } from './Logger'

export interface CrashReport {
  readonly exception: string
  readonly stack: string
  /** Where it came from, when that is all that is known. */
  readonly reason: string
  readonly isFatal: boolean
  /** Whose work broke off; "" while nobody is signed in. */
  readonly userName: string
}

type SendReport = (report: CrashReport) => void

/** Null where the settings name nobody who takes reports. */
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

  /** Comes first at the start. What throws before the first page stands leaves nothing to work with: fatal. */
  init(page: EventTarget = window) {
    this.#connect = this.server()
    if (!this.#connect) return
    page.addEventListener('error', (event) => {
      const { error, message, filename, lineno } = event as ErrorEvent
      const isFatal = !this.#hasStarted
      if (error) this.#record(error, { isFatal })
      // Scripts of other origins and workers hand over a text only. So does the browser, when sizes go on changing: no error.
      else if (!message.startsWith('ResizeObserver loop'))
        this.#record(message, { isFatal, reason: `${filename}:${lineno}` })
    })
    page.addEventListener('unhandledrejection', (event) => {
      this.#record((event as PromiseRejectionEvent).reason)
    })
  }

  /** The first page stands, and no longer waits for code: from now on reports go out. */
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
    this.#waiting.push({
      exception: withoutData(String(error)),
      stack: withoutQueries(stack),
      reason: withoutQueries(reason),
      isFatal,
      userName: this.#userName,
    })
    if (this.#hasStarted) void this.#send()
  }

  /** Without a connection the next error tries again. */
  async #send() {
    try {
      this.#report ??= await this.#connect?.()
      for (const report of this.#waiting.splice(0)) this.#report?.(report)
    } catch (error) {
      Logger.error('CrashReporter', error)
    }
  }
}

/** Tokens and names stand there. */
const withoutQueries = (text: string) => text.replaceAll(/(\w+:\/\/[^\s?#)]*)[?#][^\s)]*/g, '$1')

/**
 * Some errors quote what they could not read: a reply, or a document. So a message ends where something begins that no
 * programmer has written.
 */
const withoutData = (message: string) => withoutQueries(message).split(/["{<[]|[^ -~]/)[0] ?? ''
