import { Logger } from '../platform/Logger'
import { Reply, type RequestOptions, requestLog } from './request'
import { decryptWithSessionKey } from './sessionCipher'

/** Writes each request and its answer to the debug log: deciphered, but without passwords, codes and tokens. */
export function logRequests() {
  requestLog.open = (address, options) => {
    const { method = 'POST' } = options
    write([...title(`Request ║ ${method} `, address), ...requestLines(address, options)])
    return (outcome) => {
      if (outcome instanceof Reply) {
        write([...title(`Response ║ ${method} ║ Status: ${outcome.status}`, address), ...replyLines(outcome)])
      } else {
        write([...title(`${outcome.name} ║ ${outcome.code}`, address), ...wrapped(outcome.message)])
      }
    }
  }
}

function requestLines(address: string, { headers = {}, body }: RequestOptions) {
  const shownHeaders = Object.entries(headers).filter(([name]) => !personalHeaders.test(name))
  return [
    ...section('Query Parameters', new URLSearchParams(address.split('?')[1])),
    ...section('Headers', shownHeaders),
    ...bodyLines(body),
  ]
}

function bodyLines(body: RequestOptions['body']) {
  if (typeof body === 'string') return wrapped(`Data: ${readable(body)}`)
  return body instanceof Blob ? [`║ Data: ${body.size} bytes`] : section('Form data', body ?? [])
}

function replyLines({ headers, bytes, text }: Reply) {
  const isFile = headers.get('Content-Type')?.includes('octet-stream')
  const body = isFile ? `${bytes.length} bytes` : readable(text)
  return [...section('Headers', headers), '╔ Body', '║', ...wrapped(body), '║', closing]
}

const personalHeaders = /^(authorization|x-qx-user|x-request-id)$/i
const width = 90
const closing = `╚${'═'.repeat(width)}╝`

const write = (lines: readonly string[]) => Logger.debug('ApiClient', ['', ...lines].join('\n'))

const title = (text: string, address: string) => [`╔╣ ${text}`, `║  ${address.replace(/\?.*/, '')}`, closing]

function section(name: string, values: Iterable<readonly [string, string | File]>) {
  const lines = [...values].flatMap(([key, value]) => {
    const shown = isSecret(key) ? '***' : value instanceof File ? value.name : value
    const line = `${key}: ${shown}`
    return line.length > width ? [`╟ ${key}: `, ...wrapped(shown)] : [`╟ ${line}`]
  })
  return lines.length > 0 ? [`╔ ${name} `, ...lines, closing] : []
}

const wrapped = (text: string) => (text.match(/.{1,90}/g) ?? []).map((line) => `║ ${line}`)

/** Returns indented JSON. Enciphered values and JSON texts inside it are unpacked. */
function readable(text: string) {
  const value = unpacked(text)
  return typeof value === 'string'
    ? value
    : JSON.stringify(value, (key, entry) => (isSecret(key) && entry ? '***' : unpacked(entry)), 4)
}

/** Whether the value must not appear in the log. This includes pictures of identity papers. */
const isSecret = (key: string) =>
  /[pP]ass|[tT]oken|[cC]hallenge|^otp|Otp|OTP|^deviceFcm$|^(front|back)Image$|^fileBase64$/.test(key)

function unpacked(value: unknown) {
  if (typeof value !== 'string') return value
  try {
    const text = /^([\da-f]{32})+$/.test(value) ? decryptWithSessionKey(value) : value
    return /^[[{]/.test(text) ? JSON.parse(text) : text
  } catch {
    return value
  }
}
