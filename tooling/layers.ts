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

function importsIn(root: string) {
  const files = readdirSync(join(root, 'src'), { recursive: true, encoding: 'utf8' })
  return files
    .filter((file) => /\.tsx?$/.test(file))
    .map((file) => join('src', file))
    .flatMap((file) =>
      importsOf(readFileSync(join(root, file), 'utf8')).map((path) => ({
        file,
        target: join(dirname(file), path),
      })),
    )
}

const importsOf = (source: string) =>
  [...source.matchAll(/\b(?:from|import|URL)\s*\(?\s*'(\.[^']*)'/g)].map(([, path]) => path ?? '')

const roomOf = (file: string) => /^src\/((?:features|shared)\/[^/]+|[^/]+)/.exec(file)?.[1] ?? ''

const isShared = (room: string) => room.startsWith('shared/')

const floorOf = (room: string) => floors.findIndex((rooms) => rooms.includes(room.split('/')[0] ?? ''))
