import { RecordError } from '../models/record'
import { RequestException } from './RequestException'
import { type Refusal, refusalOf } from './refusalOf'

/**
 * The result of a call that changes something:
 *
 * - `done`: the service returned "000".
 * - `refused`: it returned another code, which is in `refusal`.
 * - `notSent`: the device was offline.
 * - `unclear`: everything else. The change may have been made, or may still be made.
 */
export class Outcome<Value = unknown> {
  constructor(
    readonly kind: 'done' | 'refused' | 'notSent' | 'unclear',
    /**
     * The result of the call. Null if it has failed, and also after a success whose answer was lost or can't be read.
     */
    readonly value: Value | null = null,
    readonly error: unknown = null,
  ) {}

  get isDone() {
    return this.kind === 'done'
  }

  get refusal(): Refusal | null {
    return refusalOf(this.error)
  }

  /** Makes the outcome of a failed call. A `RecordError` means success, because data are read only after a "000". */
  static of<Value>(error: unknown): Outcome<Value> {
    if (refusalOf(error)) return new Outcome<Value>('refused', null, error)
    if (error instanceof RecordError) return new Outcome<Value>('done')
    const isOffline = error instanceof RequestException && error.code === 1
    return new Outcome<Value>(isOffline ? 'notSent' : 'unclear', null, error)
  }
}
