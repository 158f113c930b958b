import { StateController } from './StateController'

/**
 * The rows that a person has ticked, in the order of ticking. They stay ticked while the list shows other rows.
 *
 *   readonly chosen = this.own(new Ticked(({ documentId }: ReceivedDocument) => documentId))
 *   const { ids } = useControllerState(controller.chosen)
 *   <Checkbox checked={ids.has(document.documentId)} onChange={() => controller.chosen.toggle(document)} />
 */
export class Ticked<Row> extends StateController<TickedState<Row>> {
  constructor(
    private readonly idOf: (row: Row) => string | number,
    rows: readonly Row[] = [],
  ) {
    super({ rows, ids: new Set(rows.map(idOf)) })
  }

  toggle(row: Row) {
    this.all([row])
  }

  /** Ticks all these rows, or unticks them if all of them are ticked. */
  all(rows: readonly Row[]) {
    const { rows: ticked, ids } = this.state
    const added = rows.filter((row) => !ids.has(this.idOf(row)))
    const taken = new Set(added.length > 0 ? [] : rows.map(this.idOf))
    this.#set([...ticked.filter((row) => !taken.has(this.idOf(row))), ...added])
  }

  clear() {
    this.#set([])
  }

  #set(rows: readonly Row[]) {
    this.emit({ rows, ids: new Set(rows.map(this.idOf)) })
  }
}

interface TickedState<Row> {
  readonly rows: readonly Row[]
  readonly ids: ReadonlySet<string | number>
}
