import { StateController } from '../../state/StateController'

/** One set of figures, which comes or fails alone. Only the newest question counts. */
export class FiguresController<Data> extends StateController<Figures<Data>> {
  constructor(
    initial: Data,
    private readonly ask: (signal: AbortSignal) => Promise<Data>,
  ) {
    super({ status: 'loading', data: initial })
  }

  load() {
    return this.#load().catch(() => this.emit({ status: 'failure' }))
  }

  readonly #load = this.latest(async (signal) => {
    this.emit({ status: 'loading' })
    const data = await this.ask(signal)
    if (!signal.aborted) this.emit({ status: 'success', data })
  })
}

export interface Figures<Data> {
  readonly status: 'loading' | 'success' | 'failure'
  readonly data: Data
}
