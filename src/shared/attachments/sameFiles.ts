import { equal } from '../../models/equality'

/**
 * Whether the bank has exactly the files that were sent. They go by their path: a new one may have the name of the one
 * whose place it has taken.
 */
export const sameFiles = (stored: readonly StoredFile[], sent: readonly StoredFile[]) =>
  equal(pathsOf(stored), pathsOf(sent))

const pathsOf = (files: readonly StoredFile[]) => files.map(({ path }) => path).toSorted()

interface StoredFile {
  readonly path: string | null
}
