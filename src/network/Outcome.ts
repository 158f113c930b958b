import { RecordError } from '../models/record'
import { RequestException } from './RequestException'
import { type Refusal, refusalOf } from './refusalOf'

/**
 * What came of a call that changes something:
 *
 * - `done`: the service said "000".
 * - `refused`: it said another code, which stands in `refusal`.
 * - `notSent`: the device was offline.
 * - `unclear`: all else. It may have counted, or may still come.
 */
export class Outcome<Value = unknown> {
  constructor(
    readonly kind: 'done' | 'refused' | 'notSent' | 'unclear',
    /** What the call gave. Null, also when it is done, where the answer was lost or can't be read. */
    readonly value: Value | null = null,
    readonly error: unknown = null,
  ) {}

  get isDone() {
    return this.kind === 'done'
  }

  get refusal(): Refusal | null {
    return refusalOf(this.error)
  }

  /** Of a call that failed. Data are only read behind a "000". */
  static of<Value>(error: unknown): Outcome<Value> {
    if (refusalOf(error)) return new Outcome<Value>('refused', null, error)
    if (error instanceof RecordError) return new Outcome<Value>('done')
    const isOffline = error instanceof RequestException && error.code === 1
    return new Outcome<Value>(isOffline ? 'notSent' : 'unclear', null, error)
  }
}
