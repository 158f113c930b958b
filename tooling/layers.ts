import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'

/**
 * The folders of src/, from the top layer down. Folders of one layer don't import each other, and neither do the areas
 * of features/.
 */
const layers = [
  ['app'],
  ['features'],
  ['signin', 'miniprogram'],
  ['shared'],
  ['ui_kit', 'services'],
  ['network'],
  ['state'],
  ['models'],
  ['platform'],
]

/** Returns every import in src/ that goes upwards, sideways or out to the tools, as "file imports file". */
export const forbiddenImports = (root: string) =>
  importsIn(root)
    .filter(({ file, target }) => !mayImport(file, target))
    .map(({ file, target }) => `${file} imports ${target}`)

/** Both paths begin at the root of the project. A folder that is in no layer may import nothing. */
export function mayImport(file: string, target: string) {
  if (!target.startsWith('src/')) return target.startsWith('assets/') || target === 'package.json'
  const [from, to] = [folderOf(file), folderOf(target)]
  const isBelow = layerOf(from) >= 0 && layerOf(from) < layerOf(to)
  // The folders of shared/ may import each other, as long as that makes no circle.
  return from === to || isBelow || (isShared(from) && isShared(to))
}

/**
 * Returns the folders of shared/ that need each other, directly or through others: "documents → people → documents".
 */
export const circlesInShared = (root: string) =>
  circlesIn(
    importsIn(root)
      .map(({ file, target }) => [folderOf(file), folderOf(target)] as const)
      .filter(([from, to]) => from !== to && isShared(from) && isShared(to)),
  )

export function circlesIn(arrows: readonly (readonly [from: string, to: string])[]): string[] {
  const follow = (way: readonly string[]): string[] => {
    const next = new Set(arrows.filter(([from]) => from === way.at(-1)).map(([, to]) => to))
    return [...next].flatMap((folder) => {
      if (folder === way[0]) return [[...way, folder].join(' → ')]
      return way.includes(folder) ? [] : follow([...way, folder])
    })
  }
  return [...new Set(arrows.map(([from]) => from))].flatMap((folder) => follow([folder]))
}

/**
 * Returns each record of the application that the practice bank makes, as "file makes Name". The bank has to answer
 * with plain objects, because no test would notice a key that both have wrong.
 */
export const recordsInPracticeBank = (root: string) =>
  sourcesIn(root, 'practice_bank')
    .filter(({ file }) => !file.endsWith('.test.ts'))
    .flatMap(({ file, source }) => recordsMadeIn(source).map((name) => `${file} makes ${name}`))

/** Returns the classes of the application from which a source text makes objects. */
export function recordsMadeIn(source: string) {
  const imports = source.matchAll(/\bimport \{([^}]*)\} from '[^']*\/src\//g)
  const imported = [...imports].flatMap(([, names = '']) =>
    names.split(',').map((name) => name.trim().split(' ').at(-1) ?? ''),
  )
  const made = new Set([...source.matchAll(/\bnew (\w+)/g)].map(([, name]) => name))
  return imported.filter((name) => made.has(name))
}

const importsIn = (root: string) =>
  sourcesIn(root, 'src').flatMap(({ file, source }) =>
    importsOf(source).map((path) => ({ file, target: join(dirname(file), path) })),
  )

const sourcesIn = (root: string, folder: string) =>
  readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx?$/.test(file))
    .map((file) => join(folder, file))
    .map((file) => ({ file, source: readFileSync(join(root, file), 'utf8') }))

const importsOf = (source: string) =>
  [...source.matchAll(/\b(?:from|import|URL)\s*\(?\s*'(\.[^']*)'/g)].map(([, path]) => path ?? '')

const folderOf = (file: string) => /^src\/((?:features|shared)\/[^/]+|[^/]+)/.exec(file)?.[1] ?? ''

const isShared = (folder: string) => folder.startsWith('shared/')

const layerOf = (folder: string) =>
  layers.findIndex((folders) => folders.includes(folder.split('/')[0] ?? ''))
