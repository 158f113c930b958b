/**
 * Sends files like `fetch`, but calls `onPieceSent` whenever a piece has been sent. `fetch` reports nothing before the
 * answer, so a slow line would look like a silent service.
 */
export function sendForm(address: string, { headers, body, signal }: Form, onPieceSent: () => void) {
  return new Promise<Response>((resolve, reject) => {
    signal.throwIfAborted()
    const call = new XMLHttpRequest()
    signal.addEventListener('abort', () => call.abort(), { once: true })
    call.open('POST', address)
    for (const [name, value] of Object.entries(headers)) call.setRequestHeader(name, value)
    call.responseType = 'blob'
    call.upload.onprogress = onPieceSent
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
  // For some statuses, such as 204, `Response` doesn't even accept an empty body.
  return new Response(call.response.size > 0 ? call.response : null, { status: call.status, headers })
}
