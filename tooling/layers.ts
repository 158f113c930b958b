import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'

/** From the top down. Rooms of one floor don't know each other, and neither do the areas of features/. */
const floors = [
  ['app'],
  ['features'],
  ['signin', 'miniprogram'],
  ['ui_kit'],
  ['services'],
  ['network'],
  ['state'],
  ['models'],
  ['platform'],
]

/** Every import in src/ that goes upwards, sideways or out to the tools, as "file imports file". */
export function forbiddenImports(root: string): string[] {
  const files = readdirSync(join(root, 'src'), { recursive: true, encoding: 'utf8' })
  return files
    .filter((file) => /\.tsx?$/.test(file))
    .map((file) => join('src', file))
    .flatMap((file) =>
      importsOf(readFileSync(join(root, file), 'utf8'))
        .map((path) => join(dirname(file), path))
        .filter((target) => !mayImport(file, target))
        .map((target) => `${file} imports ${target}`),
    )
}

/** Both paths start at the root of the project. A folder without a floor may import nothing. */
export function mayImport(file: string, target: string) {
  if (!target.startsWith('src/')) return target.startsWith('assets/') || target === 'package.json'
  const [from, to] = [roomOf(file), roomOf(target)]
  return from === to || (floorOf(from) >= 0 && floorOf(from) < floorOf(to))
}

const importsOf = (source: string) =>
  [...source.matchAll(/\b(?:from|import|URL)\s*\(?\s*'(\.[^']*)'/g)].map(([, path]) => path ?? '')

const roomOf = (file: string) => /^src\/(features\/[^/]+|[^/]+)/.exec(file)?.[1] ?? ''

const floorOf = (room: string) => floors.findIndex((rooms) => rooms.includes(room.split('/')[0] ?? ''))
