import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

const folder = join(import.meta.dirname, '../assets/languages')
const languages = ['vi', 'en']

/** Joins the text files of all areas into one file for each language. */
export function languageFiles(): Plugin {
  return {
    name: 'language-files',
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        const code = request.url?.match(/^\/assets\/languages\/(\w+)\.json/)?.[1]
        if (!code || !languages.includes(code)) return next()
        response.setHeader('Content-Type', 'application/json').end(JSON.stringify(joinTexts()[code]))
      })
    },
    generateBundle() {
      for (const [code, texts] of Object.entries(joinTexts())) {
        this.emitFile({
          type: 'asset',
          fileName: `assets/languages/${code}.json`,
          source: JSON.stringify(texts),
        })
      }
    },
  }
}

/** Joins the texts of each language. A key that occurs twice, or is missing in a language, is an error. */
export function joinTexts(root = folder): Record<string, Record<string, unknown>> {
  const joined = Object.fromEntries(languages.map((code) => [code, joinFiles(join(root, code))]))
  const everyKey = new Set(Object.values(joined).flatMap((texts) => paths(texts)))
  const missing = Object.entries(joined).flatMap(([code, texts]) => {
    const present = new Set(paths(texts))
    return [...everyKey].filter((key) => !present.has(key)).map((key) => `"${key}" is missing in ${code}`)
  })
  if (missing.length > 0) throw new Error(`Texts: ${missing.join(', ')}`)
  return joined
}

function joinFiles(directory: string) {
  const texts: Record<string, unknown> = {}
  for (const file of readdirSync(directory).sort()) {
    const source = readFileSync(join(directory, file), 'utf8')
    const repeated = repeatedKey(source)
    if (repeated) throw new Error(`Texts: "${repeated}" stands twice in ${join(directory, file)}`)
    for (const [key, text] of Object.entries(JSON.parse(source))) {
      if (key in texts)
        throw new Error(`Texts: "${key}" of ${join(directory, file)} stands in another file too`)
      texts[key] = text
    }
  }
  return texts
}

/** Returns a key that occurs twice. JSON.parse would keep the last one, without an error. */
function repeatedKey(source: string) {
  const groups: Set<string>[] = []
  for (const [token, key] of source.matchAll(/("(?:[^"\\]|\\.)*")\s*:|"(?:[^"\\]|\\.)*"|[{}]/g)) {
    if (token === '{') groups.push(new Set())
    else if (token === '}') groups.pop()
    else if (key && groups.at(-1)?.has(key)) return JSON.parse(key)
    else if (key) groups.at(-1)?.add(key)
  }
  return undefined
}

const paths = (texts: object, lead = ''): string[] =>
  Object.entries(texts).flatMap(([key, value]) =>
    typeof value === 'object' ? paths(value, `${lead}${key}.`) : [`${lead}${key}`],
  )
