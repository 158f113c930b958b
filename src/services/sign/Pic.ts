import { int, list, optional, record, required, text } from '../../models/record'

/** One who has a part in a text now: a person, or several under one name. */
export class Pic extends record(
  'Pic',
  {
    /** 0 for a person, whom texts call "comrade". */
    typeProcess: int(),
    nameProcess: text(),
    picAction: text(),
    ids: required(list(int())),
    /** In minutes. */
    remainingTime: optional(int()),
    receiveDate: optional(text()),
  },
  { prints: ['typeProcess', 'nameProcess', 'picAction', ['ids', ',  ids: ']] },
) {}
