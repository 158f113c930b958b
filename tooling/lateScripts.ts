import type { Plugin } from 'vite'

/**
 * Chromium before 156 remembers for the life of a page that a script didn't come, and never asks for it again. So files are
 * fetched first, which can be tried as often as people like, and the script is then taken from the browser's store.
 */
export function lateScripts(): Plugin {
  let isInPlace = false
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
      handler(code) {
        isInPlace = code.includes(helper)
        return `${code.replace(helper, 'const load =')}\n${preload}`
      },
    },
    buildEnd(error) {
      if (!error && !isInPlace) this.error(`Vite's helper for import() is no longer "${helper}"`)
    },
  }
}

const helper = 'export const __vitePreload ='

/**
 * What is called for each `import()`, with its own file and those that it needs. Where its own one was in the store, so are
 * the others: a new version of any of them gives it another name.
 */
const preload = `
const fetched = new Map()
// Usually 250, which is less than there are files.
performance.setResourceTimingBufferSize(3000)
const ask = async (file, cache) => {
  const reply = await fetch(file, { cache })
  // Some servers answer with a page in place of what they don't have.
  const isPage = /html/.test(reply.headers.get('Content-Type'))
  if (!reply.ok || isPage) throw new Error(file + ' did not come: ' + reply.status)
  await reply.arrayBuffer()
}
const fetchOnce = (file) => {
  if (!fetched.has(file)) {
    const coming = ask(file).catch(() => ask(file, 'reload'))
    coming.catch(() => fetched.delete(file))
    fetched.set(file, coming)
  }
  return fetched.get(file)
}
${helper} async (run, files = [], importer) => {
  const [own, ...needed] = files.map((file) => assetsURL(file, importer))
  if (own) await fetchOnce(own)
  const wasStored = performance.getEntriesByName(own)[0]?.transferSize === 0
  if (!wasStored || !navigator.onLine) await Promise.all(needed.map(fetchOnce))
  return load(run, files, importer)
}`
