import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'

/** From the top down. Rooms of one floor don't know each other, and neither do the areas of features/. */
const floors = [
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

/** Every import in src/ that goes upwards, sideways or out to the tools, as "file imports file". */
export const forbiddenImports = (root: string) =>
  importsIn(root)
    .filter(({ file, target }) => !mayImport(file, target))
    .map(({ file, target }) => `${file} imports ${target}`)

/** Both paths start at the root of the project. A folder without a floor may import nothing. */
export function mayImport(file: string, target: string) {
  if (!target.startsWith('src/')) return target.startsWith('assets/') || target === 'package.json'
  const [from, to] = [roomOf(file), roomOf(target)]
  const isBelow = floorOf(from) >= 0 && floorOf(from) < floorOf(to)
  // The rooms of shared/ may use one another, as long as they don't go round in a circle.
  return from === to || isBelow || (isShared(from) && isShared(to))
}

/** The rooms of shared/ that need each other, directly or through others: "documents → people → documents". */
export const circlesInShared = (root: string) =>
  circlesIn(
    importsIn(root)
      .map(({ file, target }) => [roomOf(file), roomOf(target)] as const)
      .filter(([from, to]) => from !== to && isShared(from) && isShared(to)),
  )

export function circlesIn(arrows: readonly (readonly [from: string, to: string])[]): string[] {
  const follow = (way: readonly string[]): string[] => {
    const next = new Set(arrows.filter(([from]) => from === way.at(-1)).map(([, to]) => to))
    return [...next].flatMap((room) => {
      if (room === way[0]) return [[...way, room].join(' → ')]
      return way.includes(room) ? [] : follow([...way, room])
    })
  }
  return [...new Set(arrows.map(([from]) => from))].flatMap((room) => follow([room]))
}

/**
 * The application's own records that the practice bank makes, as "file makes Name". A key that both had wrong would
 * pass every test, so the bank answers with plain objects.
 */
export const recordsInPracticeBank = (root: string) =>
  sourcesIn(root, 'practice_bank')
    .filter(({ file }) => !file.endsWith('.test.ts'))
    .flatMap(({ file, source }) => recordsMadeIn(source).map((name) => `${file} makes ${name}`))

/** The classes of the application of which a source text makes new objects. */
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

const roomOf = (file: string) => /^src\/((?:features|shared)\/[^/]+|[^/]+)/.exec(file)?.[1] ?? ''

const isShared = (room: string) => room.startsWith('shared/')

const floorOf = (room: string) => floors.findIndex((rooms) => rooms.includes(room.split('/')[0] ?? ''))
