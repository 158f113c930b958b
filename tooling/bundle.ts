import { join } from 'node:path'
import { build, type Rolldown } from 'vite'

/** Returns a script of the application together with everything that it imports, as a single text. */
export async function bundle(path: string) {
  const entry = join(import.meta.dirname, '..', path)
  const [bundled] = (await build({
    configFile: false,
    logLevel: 'error',
    publicDir: false,
    build: { write: false, lib: { entry, formats: ['iife'], name: 'script' } },
  })) as Rolldown.RolldownOutput[]
  return bundled?.output[0].code.trim() ?? ''
}
