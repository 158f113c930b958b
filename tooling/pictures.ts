import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

const folders = ['assets/icons', 'assets/svg', 'assets/raw']

/** Puts the files that are asked for by name beside the application. Those that code imports come anyway. */
export function pictures(): Plugin {
  return {
    name: 'pictures',
    generateBundle() {
      for (const folder of folders) {
        const place = join(import.meta.dirname, '..', folder)
        for (const file of existsSync(place) ? readdirSync(place) : []) {
          this.emitFile({
            type: 'asset',
            fileName: `${folder}/${file}`,
            source: readFileSync(join(place, file)),
          })
        }
      }
    },
  }
}
