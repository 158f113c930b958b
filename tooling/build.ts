import { execFile } from 'node:child_process'
import { join } from 'node:path'
import { promisify } from 'node:util'

/**
 * Builds the application into a folder: as it is released ('production'), with the pages of dev/ and React's warnings
 * ('practice'), or with the pages of bench/. It runs in a process of its own, because NODE_ENV decides which React is
 * used.
 */
export async function build(mode: 'production' | 'practice' | 'bench', folder: string, ...more: string[]) {
  const vite = join(import.meta.dirname, '../node_modules/vite/bin/vite.js')
  // Several builds may run at once. Each has its own folder, so they don't need Vite's lock.
  const options = ['--mode', mode, '--outDir', folder, '--logLevel', 'error', '--bypass-lock', ...more]
  await promisify(execFile)(process.execPath, [vite, 'build', ...options], {
    cwd: join(import.meta.dirname, '..'),
    env: { ...process.env, NODE_ENV: mode === 'practice' ? 'development' : 'production' },
  })
}
