// The page inside the frame in which scripts of others run. It has no origin, and its policy no way out but the
// port that it is given: opened by itself, it would run anybody's script as the application.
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
      // That of the scripts leads to the log.
      scope.console.error(error)
    }
    scope.addEventListener('error', (event) => tell(event, event.error ?? event.message))
    scope.addEventListener('unhandledrejection', (event) => tell(event, event.reason))

    port.onmessage = ({ data: { script, name, given }, ports: [answer] }) => {
      if (script === undefined) return scope[name](...given)
      // WebKit loads nothing here that isn't called a script.
      const address = URL.createObjectURL(new Blob([script], { type: 'text/javascript' }))
      try {
        // A whole script, unlike `eval`: what it declares is there for the next one.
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
