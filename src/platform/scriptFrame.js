// The page inside the frame in which foreign scripts run. The frame has no origin, and its policy allows nothing but
// the port that the application passes in. Outside of the frame this page does nothing. Otherwise it would run any
// script with the rights of the application.
if (origin === 'null') {
  addEventListener(
    'message',
    ({ ports }) => {
      const worker = new Worker(URL.createObjectURL(new Blob([`(${runScripts})()`])))
      worker.postMessage(null, ports)
    },
    { once: true },
  )
}

function runScripts() {
  const scope = globalThis
  const run = scope.importScripts.bind(scope)
  scope.onmessage = ({ ports: [port] }) => {
    scope.onmessage = null
    const post = (data, type) => port.postMessage({ data: String(data), type })
    scope.postMessage = post
    const tell = (event, error) => {
      event.preventDefault()
      // The scripts' own `console` writes to the log of the application.
      scope.console.error(error)
    }
    scope.addEventListener('error', (event) => tell(event, event.error ?? event.message))
    scope.addEventListener('unhandledrejection', (event) => tell(event, event.reason))

    port.onmessage = ({ data: { script, name, given }, ports: [answer] }) => {
      if (script === undefined) return scope[name](...given)
      // WebKit loads this only if its type is JavaScript.
      const address = URL.createObjectURL(new Blob([script], { type: 'text/javascript' }))
      try {
        // Unlike `eval`, this runs a whole script: later scripts can use what it declares.
        run(address)
        answer.postMessage(null)
      } catch (error) {
        scope.console.error(error)
        answer.postMessage(String(error))
      } finally {
        URL.revokeObjectURL(address)
      }
    }
  }
}
