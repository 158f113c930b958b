/** What the device's crash-reporting service takes. */
interface CrashService {
  /** Switches the collection of reports on. */
  start(): Promise<void>
  /** Stands in the reports from now on. */
  setUserIdentifier(identifier: string): void
  /** A line that goes out with the next report. */
  log(line: string): void
  record(report: CrashReport): void
}

export interface CrashReport {
  readonly exception: string
  readonly stack: string
  readonly reason: string | null
  readonly isFatal: boolean
}

/** A browser has no such service; its console shows the errors that nobody caught. */
const deviceService: CrashService | null = null

/** Reports every error that nobody caught. */
export class CrashReporter {
  constructor(private readonly service: CrashService | null = deviceService) {}

  get isAvailable() {
    return this.service !== null
  }

  /** Comes first at the start. What breaks before the service is ready leaves nothing to work with: fatal. */
  async init(page: EventTarget = window) {
    if (!this.service) return
    let isStarting = true
    page.addEventListener('error', (event) => {
      const { error, message, filename, lineno } = event as ErrorEvent
      // Scripts of other origins and workers hand over a text only.
      if (error) this.#record(error, null, isStarting)
      else this.#record(message, `${filename}:${lineno}`, isStarting)
    })
    page.addEventListener('unhandledrejection', (event) => {
      this.#record((event as PromiseRejectionEvent).reason, null, false)
    })
    await this.service.start().finally(() => {
      isStarting = false
    })
    this.service.log('Tessel crash')
  }

  setUserIdentifier(userName: string) {
    this.service?.setUserIdentifier(userName.trim().toLowerCase())
  }

  #record(error: unknown, reason: string | null, isFatal: boolean) {
    const stack = (error instanceof Error && error.stack) || new Error().stack || ''
    this.service?.record({ exception: String(error), stack, reason, isFatal })
  }
}
