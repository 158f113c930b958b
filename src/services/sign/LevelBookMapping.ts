import { int, optional, record, text } from '../../models/record'

/** The book in which texts of a level and a security type are promulgated. */
export class LevelBookMapping extends record('LevelBookMapping', {
  mediaType: optional(int()),
  levelId: optional(int()),
  securityType: optional(int()),
  typeBookPromulgateId: optional(int()),
  levelName: optional(text()),
  typeBookPromulgateName: optional(text()),
  isArrive: optional(int()),
}) {}
