import { randomUUID } from 'node:crypto'
import type { BankKeys } from './keys'

/**
 * The state of the practice bank. A reset creates a new `Bank`. So everything that calls change is stored here with
 * `keep`, which creates the value on first use:
 *
 *   const templatesOf = (bank: Bank) => bank.keep('templates', () => new Map<number, Template[]>())
 */
export class Bank {
  /** Part of every token, so that the bank refuses tokens from before a reset. */
  readonly name = randomUUID()
  readonly #kept = new Map<string, unknown>()
  #tasks: { readonly dueAt: Date; run(): void }[] = []

  /** `ahead` is the number of milliseconds by which the bank's clock is ahead of the real one. */
  constructor(
    readonly keys: BankKeys,
    private readonly ahead: number,
    /** Sends a push message with these data to the open page. */
    readonly push: (data: object) => void = () => {},
  ) {}

  now() {
    return new Date(Date.now() + this.ahead)
  }

  keep<Kept>(name: string, make: () => Kept): Kept {
    if (!this.#kept.has(name)) this.#kept.set(name, make())
    return this.#kept.get(name) as Kept
  }

  /** Calls `run` after this many seconds: `bank.after(6, () => { transfer.isRunning = false })`. */
  after(seconds: number, run: () => void) {
    this.#tasks.push({ dueAt: new Date(this.now().getTime() + seconds * 1000), run })
  }

  /** Runs the tasks that are due. This happens before each service call, so the bank needs no timers. */
  catchUp() {
    const due = this.#tasks.filter(({ dueAt }) => dueAt <= this.now())
    this.#tasks = this.#tasks.filter((task) => !due.includes(task))
    for (const { run } of due.sort((a, b) => Number(a.dueAt) - Number(b.dueAt))) run()
  }
}
