import { createHash } from 'node:crypto'
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'
import { writeVlpkPackage } from '../src/miniprogram/host/VlpkPackage.ts'

const root = join(import.meta.dirname, '..')
const sample = join(root, 'assets/parley')
const packages = ['app_dev.vlpk', 'app_uat.vlpk', 'app_live.vlpk'].map((name) => `assets/raw/${name}`)
const digests = 'virtual:package-digests'

/**
 * Adds the packages of the mini-program to the build: those in assets/raw, and the packed sample for each that is
 * missing. The application contains their digests, and runs no other package.
 */
export function miniProgramPackages(): Plugin {
  return {
    name: 'mini-program-packages',
    configureServer(server) {
      // A changed package has another digest. The page reloads, because it knows only the old one.
      server.watcher.on('all', (_, path) => {
        const known = server.moduleGraph.getModuleById(`\0${digests}`)
        const isPacked = path.startsWith(sample) || packages.some((name) => path === join(root, name))
        if (!known || !isPacked) return
        server.moduleGraph.invalidateModule(known)
        server.ws.send({ type: 'full-reload' })
      })
      server.middlewares.use(async (request, response, next) => {
        const path = packages.find((path) => request.url === `/${path}`)
        if (path) response.end(await contentOf(path))
        else next()
      })
    },
    async generateBundle() {
      for (const fileName of packages) {
        this.emitFile({ type: 'asset', fileName, source: await contentOf(fileName) })
      }
    },
    resolveId: (id) => (id === digests ? `\0${digests}` : undefined),
    async load(id) {
      if (id !== `\0${digests}`) return undefined
      const contents = await Promise.all(packages.map(contentOf))
      const values = contents.map((bytes) => createHash('sha256').update(bytes).digest('hex'))
      return `export default ${JSON.stringify(values)}`
    },
  }
}

export const contentOf = async (path: string) =>
  existsSync(join(root, path)) ? readFileSync(join(root, path)) : packSample()

/** Packs the sample. In a package, the main script has another name. */
function packSample() {
  const files = sampleFiles().map((path) => {
    const content = new Uint8Array(readFileSync(join(sample, path)))
    return [path === 'main.js' ? 'main.dart.js' : path, content] as const
  })
  return writeVlpkPackage(new Map(files))
}

const sampleFiles = () =>
  readdirSync(sample, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath, entry.name).slice(sample.length + 1))
    .sort()
