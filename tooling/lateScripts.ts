import type { Plugin } from 'vite'

/**
 * Chromium remembers for the life of a page that a script didn't come, and never asks for it again. So an offline
 * device looks for it in another way first: what isn't stored there fails without a trace, and comes once there is a
 * connection.
 */
export function lateScripts(): Plugin {
  return {
    name: 'late-scripts',
    apply: 'build',
    config: () => ({
      build: {
        modulePreload: {
          // Usually a script is only named when it needs others.
          resolveDependencies: (file, needed, { hostType }) =>
            hostType === 'js' && needed.length === 0 ? [file] : needed,
        },
      },
    }),
    transform: {
      filter: { id: /vite\/preload-helper/ },
      handler: (code) => `${code.replace('export const __vitePreload', 'const load')}\n${preload}`,
    },
  }
}

/** What Vite calls for each `import()`, with the files that it needs. */
const preload = `
const here = new Set()
export const __vitePreload = async (run, files = [], importer) => {
  const missing = files.map((file) => assetsURL(file, importer)).filter((file) => !here.has(file))
  if (!navigator.onLine) await Promise.all(missing.map((file) => fetch(file, { cache: 'force-cache' })))
  const code = await load(run, files, importer)
  for (const file of missing) here.add(file)
  return code
}`
