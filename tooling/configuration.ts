import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

const path = 'lib/configuration/.env'

/** The settings file. Lines that lead to a practice bank come first: of two with one key the first counts. */
export const configurationText = (bank?: { origin: string; publicKey: string }) =>
  [
    ...(bank ? [`PRACTICE_BANK=${bank.origin}`, `AUTHEN_PUBLIC_KEY=${bank.publicKey}`] : []),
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
