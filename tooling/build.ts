import { execFile } from 'node:child_process'
import { join } from 'node:path'
import { promisify } from 'node:util'

/**
 * Builds the application into a folder: as it is shipped, with the pages of dev/ and React's warnings
 * ('practice'), or with the pages of bench/. In a process of its own, since NODE_ENV decides about React.
 */
export async function build(mode: 'production' | 'practice' | 'bench', folder: string, ...more: string[]) {
  const vite = join(import.meta.dirname, '../node_modules/vite/bin/vite.js')
  // Several may run at once: each has its own folder, so Vite's lock has nothing to protect.
  const options = ['--mode', mode, '--outDir', folder, '--logLevel', 'error', '--bypass-lock', ...more]
  await promisify(execFile)(process.execPath, [vite, 'build', ...options], {
    cwd: join(import.meta.dirname, '..'),
    env: { ...process.env, NODE_ENV: mode === 'practice' ? 'development' : 'production' },
  })
}
