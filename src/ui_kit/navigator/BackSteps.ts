import { StateController } from '../../state/StateController'

/**
 * Knows what is open inside pages, dialogs and sheets, and which of them have unsaved input. Layers are identified by
 * their id.
 */
export class BackSteps extends StateController<BackStepsState> {
  constructor() {
    super({ steps: [], unsaved: [] })
  }

  /** Called by `useBackStep`. Returns a function that removes the step. */
  add(step: BackStep) {
    this.emit({ steps: [...this.state.steps, step] })
    return () => this.emit({ steps: this.state.steps.filter((other) => other !== step) })
  }

  /** Marks a layer that has unsaved input. Called by `useUnsaved`. Returns a function that removes the mark. */
  addUnsaved(layer: number, page?: string) {
    const mark = { layer, page }
    this.emit({ unsaved: [...this.state.unsaved, mark] })
    return () => this.emit({ unsaved: this.state.unsaved.filter((other) => other !== mark) })
  }

  /** The step that "back" takes next in this layer. */
  nextIn(layer: number) {
    return this.state.steps
      .filter((step) => step.layer === layer)
      .sort((one, other) => one.level - other.level || one.openedAt - other.openedAt)
      .at(-1)
  }

  /** Whether unsaved input is lost when these layers close, and when the main screen's page `renewed` starts anew. */
  isUnsaved(layers: readonly number[], renewed?: string) {
    return this.state.unsaved.some(
      ({ layer, page }) => layers.includes(layer) || (renewed !== undefined && page === renewed),
    )
  }

  /** How many steps "back" takes inside these layers, without closing any of them. */
  countIn([first, ...above]: readonly number[]) {
    const { steps, unsaved } = this.state
    const open = steps.filter(({ layer }) => layer === first || above.includes(layer))
    // The question about unsaved input is a step, too. The first page can't be left, so it never asks.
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
  /** "Back" takes the steps with the highest level first. */
  readonly level: number
  /** Among steps of one level, the newest comes first. */
  readonly openedAt: number
  goBack(): unknown
}
