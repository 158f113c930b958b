import type { Plugin } from 'vite'

/**
 * If a script has failed to load, Chromium before 156 never requests it again on this page. So each file is fetched
 * first, which can be repeated as often as people like. The script then comes from the browser's cache. The cache keeps
 * files for good, even incomplete ones, so each file has a mark at its end.
 */
export function lateScripts(): Plugin {
  let isInPlace = false
  return {
    name: 'late-scripts',
    apply: 'build',
    config: () => ({
      build: {
        modulePreload: {
          // By default, a script is only in this list if it needs others.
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
    generateBundle: {
      order: 'post',
      handler(_, files) {
        for (const file of Object.values(files)) {
          if (file.type === 'chunk') file.code += end
          else if (file.fileName.endsWith('.css')) file.source = `${Buffer.from(file.source)}${end}`
        }
      },
    },
    buildEnd(error) {
      if (!error && !isInPlace) this.error(`Vite's helper for import() is no longer "${helper}"`)
    },
  }
}

/** A comment that is valid in scripts and styles. */
const end = '/*end*/'

const helper = 'export const __vitePreload ='

/** Called for each `import()`, with its own file and those that it needs. */
const preload = `
// The download of each file, and until when others wait for it. Files of the page itself are there already.
const files = new Map([...document.querySelectorAll('link[href]')].map(({ href }) => [href, { until: Infinity }]))
const fetchOnce = (file) => {
  const former = files.get(file)
  if (former?.until > performance.now()) return former.coming
  const asked = {}
  const isComing = () => { asked.until = performance.now() + 5000 }
  isComing()
  const ask = async (cache) => {
    const reply = await fetch(file, { cache })
    // Some servers return a page instead of a missing file.
    const isPage = /html/.test(reply.headers.get('Content-Type'))
    if (!reply.ok || isPage) throw new Error(file + ' did not come: ' + reply.status)
    const reader = reply.body.getReader()
    let last = ''
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      isComing()
      last = (last + String.fromCharCode(...part.value.slice(-${end.length}))).slice(-${end.length})
    }
    return last === '${end}'
  }
  // Without the browser's cache: its file may be wrong, or it may wait for a request that hangs.
  const askAnew = () => ask('reload')
  // After a broken connection, half a file may look complete. If the mark is missing the second time, too, the file is
  // used as it is, because something on the way may change all files.
  asked.coming = former ? askAnew() : ask('default').then((isWhole) => isWhole || askAnew(), askAnew)
  asked.coming.then(() => { asked.until = Infinity }, () => { asked.until = 0 })
  files.set(file, asked)
  return asked.coming
}
${helper} async (run, needed = [], importer) => {
  await Promise.all(needed.map((file) => fetchOnce(assetsURL(file, importer))))
  return load(run, needed, importer)
}`
