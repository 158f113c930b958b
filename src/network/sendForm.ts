/**
 * Sends files as `fetch` would, and calls `onSign` with each piece that has gone out: `fetch` says nothing until
 * the answer, so nobody could tell a slow line from a silent service.
 */
export function sendForm(address: string, { headers, body, signal }: Form, onSign: () => void) {
  return new Promise<Response>((resolve, reject) => {
    signal.throwIfAborted()
    const call = new XMLHttpRequest()
    signal.addEventListener('abort', () => call.abort(), { once: true })
    call.open('POST', address)
    for (const [name, value] of Object.entries(headers)) call.setRequestHeader(name, value)
    call.responseType = 'blob'
    call.upload.onprogress = onSign
    call.onload = () => resolve(responseOf(call))
    call.onerror = () => reject(new TypeError('Failed to send'))
    call.onabort = () => reject(signal.reason)
    call.send(body)
  })
}

interface Form {
  readonly headers: Readonly<Record<string, string>>
  readonly body: FormData
  readonly signal: AbortSignal
}

function responseOf(call: XMLHttpRequest) {
  const lines = call.getAllResponseHeaders().trim().split('\r\n')
  const headers = lines.map((line) => line.split(/: ?(.*)/s, 2) as [name: string, value: string])
  // An answer without content must not even have an empty one.
  return new Response(call.response.size > 0 ? call.response : null, { status: call.status, headers })
}
