import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

const root = join(import.meta.dirname, '..')
const folders = ['assets/icons', 'assets/svg']
const logo = 'assets/images/logo_orsa.png'

/** Adds the pictures that the application loads by name. Those that code imports are in the build anyway. */
export function pictures(): Plugin {
  return {
    name: 'pictures',
    generateBundle() {
      for (const fileName of [...folders.flatMap(filesIn), logo]) {
        this.emitFile({ type: 'asset', fileName, source: readFileSync(join(root, fileName)) })
      }
    },
  }
}

const filesIn = (folder: string) => readdirSync(join(root, folder)).map((file) => `${folder}/${file}`)
