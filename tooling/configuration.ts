import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

const path = 'lib/configuration/.env'

/** The settings file, after lines that take precedence: of two lines with one key the first counts. */
export const configurationText = (first: Record<string, string> = {}) =>
  [
    ...Object.entries(first).map(([key, value]) => `${key}=${value}`),
    readFileSync(join(import.meta.dirname, '..', path), 'utf8'),
  ].join('\n')

/** Puts the settings file beside the built application: its name begins with a dot, so nothing else does. */
export function configurationFile(): Plugin {
  return {
    name: 'configuration-file',
    generateBundle() {
      this.emitFile({ type: 'asset', fileName: path, source: configurationText() })
    },
  }
}
