import { StateController } from '../../state/StateController'

/** What is open inside of pages, dialogs and sheets, and what would be lost with them. Layers go by their id. */
export class BackSteps extends StateController<BackStepsState> {
  constructor() {
    super({ steps: [], unsaved: [] })
  }

  /** For `useBackStep`. Ends with what it returns. */
  add(step: BackStep) {
    this.emit({ steps: [...this.state.steps, step] })
    return () => this.emit({ steps: this.state.steps.filter((other) => other !== step) })
  }

  /** For `useUnsaved`. Ends with what it returns. */
  addUnsaved(layer: number, page?: string) {
    const mark = { layer, page }
    this.emit({ unsaved: [...this.state.unsaved, mark] })
    return () => this.emit({ unsaved: this.state.unsaved.filter((other) => other !== mark) })
  }

  /** The one that back takes next in this layer. */
  nextIn(layer: number) {
    return this.state.steps
      .filter((step) => step.layer === layer)
      .sort((one, other) => one.level - other.level || one.openedAt - other.openedAt)
      .at(-1)
  }

  /** Whether something would be lost with these, or with this page of the main screen. */
  isUnsaved(layers: readonly number[], renewed?: string) {
    return this.state.unsaved.some(
      ({ layer, page }) => layers.includes(layer) || (renewed !== undefined && page === renewed),
    )
  }

  /** How often back leads on inside of these, until it leaves them. */
  countIn([first, ...above]: readonly number[]) {
    const { steps, unsaved } = this.state
    const open = steps.filter(({ layer }) => layer === first || above.includes(layer))
    // Before something is lost there is a question, which is a step too. Nobody leaves the first page.
    const questions = unsaved.filter(({ layer }) => above.includes(layer))
    return open.length + questions.length
  }
}

interface BackStepsState {
  readonly steps: readonly BackStep[]
  readonly unsaved: readonly { readonly layer: number; readonly page?: string }[]
}

interface BackStep {
  readonly layer: number
  /** Those of a higher one come first. */
  readonly level: number
  /** Then the newest. */
  readonly openedAt: number
  goBack(): unknown
}
