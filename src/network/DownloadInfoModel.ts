import { int, list, map, record, text } from '../models/record'

/** The parts of a file, and their digests. Digests are hexadecimal, and made from the deciphered bytes. */
export class DownloadInfoModel extends record('DownloadInfoModel', {
  fileEntryId: text(),
  parts: list(int()),
  md5Checksum: text(),
  /** The keys are part numbers, as text. */
  partsMd5Checksum: map(text()),
}) {}
