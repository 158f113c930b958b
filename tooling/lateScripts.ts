import type { Plugin } from 'vite'

/**
 * Lets people try again after a script couldn't be loaded. Before version 156, Chromium doesn't request such a script
 * again until the page is reloaded. So each file is first downloaded with `fetch`, which can be repeated, and
 * `import()` then takes it from the browser's cache. The cache may keep a file of which only a part has arrived. So
 * each file has a mark at its end, which shows that it is complete.
 */
export function lateScripts(): Plugin {
  let isInPlace = false
  return {
    name: 'late-scripts',
    apply: 'build',
    config: () => ({
      build: {
        modulePreload: {
          // By default, Vite lists no files for a script that needs no others. Then the script itself wouldn't be
          // fetched first.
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

/** Marks the end of each file, as a comment that is valid in scripts and styles. */
const end = '/*end*/'

const helper = 'export const __vitePreload ='

/** Replaces Vite's helper, which is called for each `import()` with its own file and those that it needs. */
const preload = `
// The downloads, by the address of the file. Until the time in "until", further calls wait for the same download. The
// scripts of the page itself have already loaded.
const ownScripts = [...document.querySelectorAll('link[rel="modulepreload"]')]
const files = new Map(ownScripts.map(({ href }) => [href, { until: Infinity }]))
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
  // The browser's cache may have a wrong file, or wait for a request that hangs. So ask the server again.
  const askAnew = () => ask('reload')
  // After a broken connection, half a file may look complete. If the mark is missing the second time, too, the file is
  // used as it is, because something on the way may change all files.
  asked.coming = former ? askAnew() : ask('default').then((isWhole) => isWhole || askAnew(), askAnew)
  asked.coming.then(() => { asked.until = Infinity }, () => { asked.until = 0 })
  files.set(file, asked)
  return asked.coming
}
// The browser shows the styles of the page without this check. If only half of them have come, this puts the whole file
// into the cache, for the next time.
for (const { href } of document.querySelectorAll('link[rel="stylesheet"]')) fetchOnce(href).catch(() => {})
${helper} async (run, needed = [], importer) => {
  await Promise.all(needed.map((file) => fetchOnce(assetsURL(file, importer))))
  return load(run, needed, importer)
}`
