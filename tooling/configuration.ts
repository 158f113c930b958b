import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

const path = 'lib/configuration/.env'

/** Returns the settings file with further lines before its own. If a key occurs twice, its first line counts. */
export const configurationText = (...lines: readonly string[]) =>
  [...lines, readFileSync(join(import.meta.dirname, '..', path), 'utf8')].join('\n')

/** Adds the settings file to the build. Nothing else copies files that begin with a dot. */
export function configurationFile(): Plugin {
  return {
    name: 'configuration-file',
    generateBundle() {
      this.emitFile({ type: 'asset', fileName: path, source: configurationText() })
    },
  }
}
