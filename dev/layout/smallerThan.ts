import type { Tree } from './Tree.ts'

/**
 * Returns smaller copies of the page, the smallest first. With them, `run.ts` finds the few elements that cause a
 * difference.
 */
export function smallerThan(page: Tree): Tree[] {
  const bodies = all(page).slice(1).filter(standsAlone)
  return [...bodies.map((body) => ({ ...page, children: [{ ...body, slot: 'body' }] })), ...lacking(page)]
    .map((smaller) => ({ smaller, size: all(smaller).length }))
    .filter(({ size }) => size < all(page).length)
    .sort((one, other) => one.size - other.size)
    .map(({ smaller }) => smaller)
}

const all = (tree: Tree): Tree[] => [tree, ...tree.children.flatMap(all)]

const standsAlone = ({ name }: Tree) => !/^(expanded|flexible|positioned|sliver_\w+|tab)$/.test(name)

/** Returns copies without one element, or with one of its children in its place. */
function* lacking(tree: Tree): Generator<Tree> {
  for (const [index, child] of tree.children.entries()) {
    yield { ...tree, children: tree.children.toSpliced(index, 1) }
    for (const less of [...child.children.filter(standsAlone), ...lacking(child)])
      yield { ...tree, children: tree.children.with(index, { ...less, slot: child.slot }) }
  }
}
