import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { buffer } from 'node:stream/consumers'
import { Bank } from './Bank'
import { envelope, Refusal, Reply } from './Call'
import { ControlDoor } from './ControlDoor'
import { goldenJob } from './data/ecards'
import { makeKeys } from './keys'
import { addressOf, relayTo } from './scriptTool'
import { serveCall } from './serveCall'
import { addressesAt } from './services'

interface Settings {
  /** 0 means any free port. */
  port?: number
  /** The time on the bank's clock at the start. */
  now?: Date | string
  /** How many milliseconds an answer takes, unless a test has prepared another delay. */
  delay?: number
  /** Host name and port of a tool that runs the scripts of mini-programs, instead of the page. */
  scriptTool?: string | undefined
}

interface PracticeBank {
  readonly origin: string
  /** Lines for the application's settings file, with the addresses of this bank. */
  readonly settings: string
  close(): Promise<void>
}

/** Starts all services of the bank, with invented people and documents. Only this machine can reach them. */
export async function startPracticeBank({
  port = 0,
  now,
  delay = 50,
  scriptTool,
}: Settings = {}): Promise<PracticeBank> {
  // Times are sent without a zone. They are always in Vietnam's time, wherever the bank runs.
  process.env.TZ = 'Asia/Ho_Chi_Minh'
  const ahead = now ? new Date(now).getTime() - Date.now() : 0
  const keys = await makeKeys()
  const openBank = (): Bank => new Bank(keys, ahead, (data) => door.push(data))
  let bank = openBank()
  const door = new ControlDoor(() => {
    bank = openBank()
  })

  const answer = async (request: IncomingMessage, response: ServerResponse) => {
    if (request.method === 'OPTIONS') return new Reply('', 204)
    const { pathname, searchParams: query } = new URL(request.url ?? '/', 'http://bank')
    if (pathname === '/practice/pushes') return door.listen(response)
    const { method = '', headers } = request
    const received = { method, pathname, query, headers, bytes: await buffer(request) }
    if (pathname.startsWith('/practice/')) return door.answer(received, bank)
    return serveCall(received, bank, { door, usualDelay: delay })
  }

  const server = createServer((request, response) => {
    allowOtherOrigins(response)
    answer(request, response)
      .catch(replyToError)
      .then((reply) => {
        if (reply) send(response, reply)
        else if (reply === null) breakOff(response)
      })
  })
  // By default, Node closes a connection after five idle seconds. On a busy machine, a call could arrive just then and
  // fail.
  server.keepAliveTimeout = 0
  if (scriptTool) server.on('upgrade', relayTo(scriptTool))
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject).listen(port, '127.0.0.1', resolve)
  })
  const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  return {
    origin,
    settings: [
      'BUILD_MODE=DEV',
      'SESSION_AES_KEY=58203946718205937461820593746182',
      'SESSION_AES_IV=9074613850276341',
      `AUTHEN_PUBLIC_KEY=${keys.signIn.publicKey}`,
      `BANK_OWN_JOB_CODE=${goldenJob}`,
      `PRACTICE_BANK=${origin}`,
      'BANK_TAX_CODE=0100283873',
      ...addressesAt(origin),
      ...(scriptTool
        ? [
            `MINI_PROGRAM_TOOL=${origin.replace('http', 'ws')}/practice/tool`,
            `MINI_PROGRAM_PICTURES=${addressOf(scriptTool)}/assets/`,
          ]
        : []),
    ].join('\n'),
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve())
        server.closeAllConnections()
      }),
  }
}

/** The application's page comes from another origin. */
function allowOtherOrigins(response: ServerResponse) {
  response.setHeader('Access-Control-Allow-Origin', '*')
  response.setHeader(
    'Access-Control-Allow-Headers',
    'Authorization, Cache-Control, Content-Type, If-None-Match, x-qx-user, x-request-id',
  )
  response.setHeader('Access-Control-Expose-Headers', 'ETag')
  response.setHeader('Access-Control-Max-Age', '600')
}

function replyToError(error: unknown) {
  // Details of an internal error are logged, but not sent.
  const failure = new Refusal('500', 'Hệ thống gặp lỗi. Vui lòng thử lại sau.', 500)
  const { code, message, status } = error instanceof Refusal ? error : failure
  if (status === 500) console.error(error)
  return new Reply(envelope(null, { errorCode: code, message }), status)
}

/**
 * Breaks the connection in the middle of an answer. Without the beginning of an answer, browsers would repeat the
 * request.
 */
const breakOff = (response: ServerResponse) =>
  response.writeHead(200, { 'Content-Length': 2 }).write('{', () => response.destroy())

function send(response: ServerResponse, { body, status, headers }: Reply) {
  const isBytes = body instanceof Uint8Array
  response.setHeader('Content-Type', isBytes ? 'application/octet-stream' : 'application/json;charset=UTF-8')
  response.writeHead(status, headers).end(isBytes || typeof body === 'string' ? body : JSON.stringify(body))
}
