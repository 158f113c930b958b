import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'
import { clockScript } from './clock.ts'
import { hashOf } from './contentPolicy.ts'

const fileName = 'script-frame.html'

/** Adds the page in which the scripts of mini-programs run. It has a content policy of its own, also in development. */
export function scriptFrame(): Plugin {
  return {
    name: 'script-frame',
    configureServer(server) {
      const page = framePage(clockScript(process.env.PRACTICE_NOW))
      server.middlewares.use(`/${fileName}`, (_, response) => {
        response.setHeader('Content-Type', 'text/html').end(page)
      })
    },
    generateBundle() {
      this.emitFile({ type: 'asset', fileName, source: framePage() })
    },
  }
}

/**
 * Returns the page. `first` is a script that runs before all others: it can set the clock, which each frame has for
 * itself.
 */
export function framePage(first = '') {
  const source = readFileSync(join(import.meta.dirname, '../src/platform/scriptFrame.js'), 'utf8')
  const script = source.replace('function runScripts() {', (start) => `${start}${first}`)
  const policy = `default-src 'none'; script-src blob: ${hashOf(script)}`
  return `<!doctype html>
<meta http-equiv="Content-Security-Policy" content="${policy}" />
<title>Scripts</title>
<script>${script}</script>
`
}
