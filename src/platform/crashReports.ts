import { BrowserClient, dedupeIntegration, defaultStackParser, makeFetchTransport } from '@sentry/browser'
import type { CrashReport } from './CrashReporter'
import { appVersion } from './device'

/**
 * Returns a function that sends reports to this address. The library's parts that watch the page are left out, so the
 * library sends nothing else.
 */
export function connectCrashReports(address: string) {
  const client = new BrowserClient({
    dsn: address,
    release: appVersion,
    transport: makeFetchTransport,
    stackParser: defaultStackParser,
    integrations: [dedupeIntegration()],
    sendClientReports: false,
    dataCollection: { userInfo: false },
  })
  client.init()
  return ({ exception, stack, reason, isFatal, userName }: CrashReport) => {
    const [, type = 'Error', value = exception] = /^(\w+): (.*)$/.exec(exception) ?? []
    client.captureEvent({
      level: isFatal ? 'fatal' : 'error',
      user: { id: userName },
      exception: { values: [{ type, value, stacktrace: { frames: defaultStackParser(stack) } }] },
      ...(reason && { extra: { reason } }),
      breadcrumbs: [{ message: 'Tessel crash' }],
    })
  }
}
