import { expect, test, vi } from 'vitest'
import { type CrashReport, CrashReporter } from './CrashReporter'
import { Logger } from './Logger'

function reporting() {
  const reports: CrashReport[] = []
  const page = new EventTarget()
  const connect = vi.fn(async () => (report: CrashReport) => void reports.push(report))
  const reporter = new CrashReporter(() => connect)
  reporter.init(page)
  const happens = (type: string, details: object) =>
    page.dispatchEvent(Object.assign(new Event(type), details))
  return { reporter, reports, connect, happens }
}

test('errors before the first page are fatal, and are reported when this page is shown', async () => {
  const { reporter, reports, connect, happens } = reporting()
  const error = new TypeError('broken')
  happens('error', { error, message: 'Uncaught TypeError: broken' })
  happens('unhandledrejection', { reason: error })
  expect(connect).not.toHaveBeenCalled()
  await reporter.started()
  reporter.setUserIdentifier(' Anna.B ')
  happens('error', { error, message: 'Uncaught TypeError: broken' })
  await expect.poll(() => reports).toHaveLength(3)
  const report = { exception: 'TypeError: broken', stack: error.stack, reason: '' }
  expect(reports).toEqual([
    { ...report, isFatal: true, userName: '' },
    { ...report, isFatal: false, userName: '' },
    { ...report, isFatal: false, userName: 'anna.b' },
  ])
})

test('each report has a stack, whatever was thrown, and cancelled calls are not reported', async () => {
  const { reporter, reports, happens } = reporting()
  happens('unhandledrejection', { reason: new DOMException('The session has ended', 'AbortError') })
  happens('unhandledrejection', { reason: 403 })
  happens('error', { error: null, message: 'Script error.', filename: 'worker.js', lineno: 7 })
  happens('error', { error: null, message: 'ResizeObserver loop completed with undelivered notifications.' })
  await reporter.started()
  expect(reports.map(({ exception, reason }) => [exception, reason])).toEqual([
    ['403', ''],
    ['Script error.', 'worker.js:7'],
  ])
  expect(reports[0]?.stack).toContain('CrashReporter')
})

test.each([
  ['Unexpected token \'H\', "Họp kín, {"a":1}"... is not valid JSON', "Unexpected token 'H', "],
  ['status 404 for https://bank.example/file?token=a)bc#x', 'status 404 for https://bank.example/file'],
  ['{"errorCode":"1","message":"Secret"}', ''],
  ['Refused: Văn bản mật', 'Refused: V'],
])('the report of "%s" leaves out the data that the message quotes', async (message, told) => {
  const { reporter, reports, happens } = reporting()
  happens('error', { error: new Error(message) })
  await reporter.started()
  expect(reports[0]?.exception).toBe(`Error: ${told}`)
  expect(reports[0]?.stack).not.toContain(message)
})

test('reports that could not be sent are sent with the next error', async () => {
  vi.spyOn(Logger, 'error').mockReturnValue()
  const { reporter, reports, connect, happens } = reporting()
  connect.mockRejectedValueOnce(new Error('offline'))
  happens('error', { error: new Error('first') })
  await reporter.started()
  expect(reports).toEqual([])
  happens('error', { error: new Error('second') })
  await expect
    .poll(() => reports.map(({ exception }) => exception))
    .toEqual(['Error: first', 'Error: second'])
})
