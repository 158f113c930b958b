import { expect, test } from 'vitest'
import { type CrashReport, CrashReporter } from './CrashReporter'

function reporting() {
  const reports: CrashReport[] = []
  const calls: string[] = []
  const page = new EventTarget()
  const reporter = new CrashReporter({
    start: async () => void calls.push('start'),
    setUserIdentifier: (identifier) => calls.push(identifier),
    log: (line) => calls.push(line),
    record: (report) => reports.push(report),
  })
  const happens = (type: string, details: object) =>
    page.dispatchEvent(Object.assign(new Event(type), details))
  return { reporter, page, reports, calls, happens }
}

test('an error is fatal while the application starts, and no longer after that', async () => {
  const { reporter, page, reports, calls, happens } = reporting()
  const error = new TypeError('broken')
  const started = reporter.init(page)
  happens('error', { error, message: 'Uncaught TypeError: broken' })
  await started
  happens('error', { error, message: 'Uncaught TypeError: broken' })
  expect(calls).toEqual(['start', 'Tessel crash'])
  expect(reports).toEqual(
    [true, false].map((isFatal) => ({
      exception: 'TypeError: broken',
      stack: error.stack,
      reason: null,
      isFatal,
    })),
  )
})

test('a report has a stack, whatever was thrown', async () => {
  const { reporter, page, reports, happens } = reporting()
  await reporter.init(page)
  happens('unhandledrejection', { reason: new Error('no answer') })
  happens('unhandledrejection', { reason: 403 })
  happens('error', { error: null, message: 'Script error.', filename: 'worker.js', lineno: 7 })
  expect(reports.map(({ exception, reason }) => [exception, reason])).toEqual([
    ['Error: no answer', null],
    ['403', null],
    ['Script error.', 'worker.js:7'],
  ])
  expect(reports[1]?.stack).toContain('CrashReporter')
})

test('reports name the person in lower case without blanks', () => {
  const { reporter, calls } = reporting()
  reporter.setUserIdentifier(' Anna.B ')
  expect(calls).toEqual(['anna.b'])
})
