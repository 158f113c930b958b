import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { connectBackButton } from './BackButton'
import { NavigationService } from './NavigationService'

/**
 * A browser's history that moves only when `arrive` is called. Each requested move begins where the one before it ends.
 */
class SlowHistory {
  readonly #entries: unknown[] = [null]
  #present = 0
  #coming: number[] = []

  get state() {
    return this.#entries[this.#present]
  }

  go(steps: number) {
    this.#coming.push((this.#coming.at(-1) ?? this.#present) + steps)
  }

  pushState(state: unknown) {
    this.#entries.splice(++this.#present, Number.POSITIVE_INFINITY, state)
  }

  replaceState(state: unknown) {
    this.#entries[this.#present] = state
  }

  /**
   * Moves to all requested entries in a row, before any timer runs, as on a busy machine. With `leaps`, moves only to
   * the last one.
   */
  async arrive({ leaps = false } = {}) {
    if (leaps) this.#coming = this.#coming.slice(-1)
    while (this.#coming.length > 0) {
      this.#present = this.#coming[0] ?? 0
      window.dispatchEvent(new Event('popstate'))
      this.#coming.shift()
      if (this.#coming.length === 0) await new Promise((resolve) => setTimeout(resolve))
    }
  }
}

let browser: SlowHistory
let navigation: NavigationService
let disconnect: () => void

beforeEach(() => {
  browser = new SlowHistory()
  vi.stubGlobal('history', browser)
  vi.stubGlobal('window', new EventTarget())
  vi.stubGlobal('KeyboardEvent', class {})
  navigation = new NavigationService()
  for (let page = 0; page < 6; page++) void navigation.openPage(() => null)
  disconnect = connectBackButton(navigation)
  window.dispatchEvent(new Event('click'))
})

afterEach(() => {
  disconnect()
  vi.unstubAllGlobals()
})

const closeTop = () => navigation.state.layers.at(-1)?.close()
const pressBack = () => browser.go(-1)

test.each([
  ['after a page has closed', [closeTop, pressBack], 3],
  ['after two, one by one', [closeTop, closeTop, pressBack], 2],
  ['before one closes', [pressBack, closeTop], 3],
  ['before two close', [pressBack, closeTop, closeTop], 2],
  ['twice after one', [closeTop, pressBack, pressBack], 2],
  ['twice before two close', [pressBack, pressBack, closeTop, closeTop], 1],
])('a press on "back" counts even while the browser is still moving: %s', async (_, steps, depth) => {
  for (const step of steps) step()
  await browser.arrive()
  expect([navigation.depth, browser.state]).toEqual([depth, { depth }])
})

test('if the browser skips several entries, that is still one step back', async () => {
  closeTop()
  pressBack()
  await browser.arrive({ leaps: true })
  expect([navigation.depth, browser.state]).toEqual([3, { depth: 3 }])
})
