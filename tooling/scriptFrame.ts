import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'
import { hashOf } from './contentPolicy.ts'

const fileName = 'script-frame.html'

/** The page in which scripts of others run, with a policy of its own. Served in development as it is built. */
export function scriptFrame(): Plugin {
  return {
    name: 'script-frame',
    configureServer(server) {
      server.middlewares.use(`/${fileName}`, (_, response) => {
        response.setHeader('Content-Type', 'text/html').end(framePage())
      })
    },
    generateBundle() {
      this.emitFile({ type: 'asset', fileName, source: framePage() })
    },
  }
}

function framePage() {
  const script = readFileSync(join(import.meta.dirname, '../src/platform/scriptFrame.js'), 'utf8')
  const policy = `default-src 'none'; script-src blob: ${hashOf(script)}`
  return `<!doctype html>
<meta http-equiv="Content-Security-Policy" content="${policy}" />
<title>Scripts</title>
<script>${script}</script>
`
}
