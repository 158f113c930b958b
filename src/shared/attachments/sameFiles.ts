import { equal } from '../../models/equality'

/**
 * Whether the bank has exactly the files that were sent. Compares their paths, because a new file may have the name of
 * the one that it replaced.
 */
export const sameFiles = (stored: readonly StoredFile[], sent: readonly StoredFile[]) =>
  equal(pathsOf(stored), pathsOf(sent))

const pathsOf = (files: readonly StoredFile[]) => files.map(({ path }) => path).toSorted()

interface StoredFile {
  readonly path: string | null
}
