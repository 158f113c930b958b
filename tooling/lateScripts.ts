import type { Plugin } from 'vite'

/**
 * Chromium before 156 remembers for the life of a page that a script didn't come, and never asks for it again. So files are
 * fetched first, which can be tried as often as people like, and the script is then taken from the browser's store. It keeps
 * what came for good, so each file says where it ends.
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

/** A comment for scripts and styles alike. */
const end = '/*end*/'

const helper = 'export const __vitePreload ='

/** What is called for each `import()`, with its own file and those that it needs. */
const preload = `
// What comes of each file, and until when a press waits for that. What the page began with is there.
const files = new Map([...document.querySelectorAll('link[href]')].map(({ href }) => [href, { until: Infinity }]))
const fetchOnce = (file) => {
  const former = files.get(file)
  if (former?.until > performance.now()) return former.coming
  const asked = {}
  const isComing = () => { asked.until = performance.now() + 5000 }
  isComing()
  const ask = async (cache) => {
    const reply = await fetch(file, { cache })
    // Some servers answer with a page in place of what they don't have.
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
  // Past the browser's store: what it holds may be wrong, or wait for a request that hangs.
  const askAnew = () => ask('reload')
  // Behind a line that broke a half may pass for the whole. Without an end the second time it is taken as it is: something on
  // the way may change all files.
  asked.coming = former ? askAnew() : ask('default').then((isWhole) => isWhole || askAnew(), askAnew)
  asked.coming.then(() => { asked.until = Infinity }, () => { asked.until = 0 })
  files.set(file, asked)
  return asked.coming
}
${helper} async (run, needed = [], importer) => {
  await Promise.all(needed.map((file) => fetchOnce(assetsURL(file, importer))))
  return load(run, needed, importer)
}`
