import { randomUUID } from 'node:crypto'
import type { BankKeys } from './keys'

/**
 * The state of the practice bank. A reset makes a new one, so every area keeps what changes here and nowhere
 * else, made on first use:
 *
 *   const templatesOf = (bank: Bank) => bank.keep('templates', () => new Map<number, Template[]>())
 */
export class Bank {
  /** Tells its tokens from those of the bank before a reset. */
  readonly name = randomUUID()
  readonly #kept = new Map<string, unknown>()
  #tasks: { readonly dueAt: Date; run(): void }[] = []

  /** `ahead` is in milliseconds: how far its clock is before the real one. */
  constructor(
    readonly keys: BankKeys,
    private readonly ahead: number,
    /** Sends a push message with these data. */
    readonly push: (data: object) => void = () => {},
  ) {}

  now() {
    return new Date(Date.now() + this.ahead)
  }

  keep<Kept>(name: string, make: () => Kept): Kept {
    if (!this.#kept.has(name)) this.#kept.set(name, make())
    return this.#kept.get(name) as Kept
  }

  /** Runs when so many seconds have passed: `bank.after(6, () => { transfer.isRunning = false })`. */
  after(seconds: number, run: () => void) {
    this.#tasks.push({ dueAt: new Date(this.now().getTime() + seconds * 1000), run })
  }

  /** Does what has fallen due since the last call. The bank needs no timers: nobody sees it in between. */
  catchUp() {
    const due = this.#tasks.filter(({ dueAt }) => dueAt <= this.now())
    this.#tasks = this.#tasks.filter((task) => !due.includes(task))
    for (const { run } of due.sort((a, b) => Number(a.dueAt) - Number(b.dueAt))) run()
  }
}
