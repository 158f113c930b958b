import { int, list, optional, record, required, text } from '../../models/record'

/** A person in charge of a text, or several people under one name. */
export class Pic extends record(
  'Pic',
  {
    /** 0 for a single person. Only then do screens put "comrade" before the name. */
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
