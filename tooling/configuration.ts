import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

const path = 'lib/configuration/.env'

/** The settings file, after lines that count instead of its own: of two with one key the first does. */
export const configurationText = (...lines: readonly string[]) =>
  [...lines, readFileSync(join(import.meta.dirname, '..', path), 'utf8')].join('\n')

/** Puts the settings file beside the built application: its name begins with a dot, so nothing else does. */
export function configurationFile(): Plugin {
  return {
    name: 'configuration-file',
    generateBundle() {
      this.emitFile({ type: 'asset', fileName: path, source: configurationText() })
    },
  }
}
