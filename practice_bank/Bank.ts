import type { BankKeys } from './keys'

/**
 * The state of the practice bank. A reset makes a new one, so every area keeps what changes here and nowhere
 * else, made on first use:
 *
 *   const templatesOf = (bank: Bank) => bank.keep('templates', () => new Map<number, Template[]>())
 */
export class Bank {
  readonly #kept = new Map<string, unknown>()

  /** `ahead` is in milliseconds: how far its clock is before the real one. */
  constructor(
    readonly keys: BankKeys,
    private readonly ahead: number,
  ) {}

  now() {
    return new Date(Date.now() + this.ahead)
  }

  keep<Kept>(name: string, make: () => Kept): Kept {
    if (!this.#kept.has(name)) this.#kept.set(name, make())
    return this.#kept.get(name) as Kept
  }
}
