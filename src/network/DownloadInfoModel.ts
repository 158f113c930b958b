import { int, list, map, record, text } from '../models/record'

/** The parts in which a file comes. Digests are of the deciphered bytes, in hexadecimal digits. */
export class DownloadInfoModel extends record('DownloadInfoModel', {
  fileEntryId: text(),
  parts: list(int()),
  md5Checksum: text(),
  /** By the part's number, as a text. */
  partsMd5Checksum: map(text()),
}) {}
