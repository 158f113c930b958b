import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'

const library = dirname(fileURLToPath(import.meta.resolve('pdfjs-dist/package.json')))
const { version } = JSON.parse(readFileSync(join(library, 'package.json'), 'utf8'))

/** Fonts for files that bring none, readers of scans, and the thread that reads: the viewer asks for them by name. */
const folders = ['wasm', 'standard_fonts', 'cmaps', 'iccs']
const worker = 'legacy/build/pdf.worker.min.mjs'

/** Puts what the PDF library fetches beside the application, in a folder with its version. */
export function pdfFiles(): Plugin {
  const files = new Map(
    [...folders.flatMap((folder) => readdirSync(join(library, folder)).map((file) => `${folder}/${file}`))]
      .filter((file) => !file.includes('LICENSE'))
      .map((file) => [`assets/pdf-${version}/${file}`, join(library, file)]),
  )
  // As .js, since some servers don't know what .mjs is.
  files.set(`assets/pdf-${version}/worker.js`, join(library, worker))
  return {
    name: 'pdf-files',
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        const path = files.get(`${request.url}`.replace(/^\/|\?.*$/g, ''))
        if (!path) return next()
        if (path.endsWith('.mjs')) response.setHeader('Content-Type', 'text/javascript')
        response.end(readFileSync(path))
      })
    },
    generateBundle() {
      for (const [fileName, path] of files) {
        this.emitFile({ type: 'asset', fileName, source: readFileSync(path) })
      }
    },
  }
}
