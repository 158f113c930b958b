import { equal } from '../../models/equality'
import { sameWords } from '../../models/sameWords'
import { StateController } from '../../state/StateController'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'
import { type Faults, firstOf, tell } from './faults'

/**
 * Holds the input of a form. Nothing is marked before the first `checked`. From then on, each field with a fault is
 * marked until it is right:
 *
 *   const form = useController(() => new FormController(emptyLeave, { faultsOf }))
 *   const { values, faults, isChanged } = useControllerState(form)
 *   const save = async () => {
 *     if (form.checked() && (await send(values, () => leaves.save(values), { … })).isDone) close(true)
 *   }
 *
 *   <FormFields rows={rows} values={values} faults={faults} onChange={form.changed} />
 */
export class FormController<Values extends object> extends StateController<FormState<Values>> {
  #first: Values
  /** The values that were sent from here. The bank may have them even if its answer was lost. */
  #sent: Values[] = []
  #isChecked = false

  constructor(
    values: Values,
    private readonly rules: FormRules<Values> = {},
  ) {
    super({ values, isChanged: false, faults: {} })
    this.#first = values
  }

  changed = (changes: Partial<Values>) => {
    const { follow } = this.rules
    const { values: former } = this.state
    if (equal({ ...former, ...changes }, former)) return
    this.#fill(follow ? follow({ ...former, ...changes }, changes) : { ...former, ...changes })
  }

  /** Restores what `changes` returned before. The rule `follow` doesn't run again. */
  restored = (changes: Partial<Values>) => this.#fill({ ...this.state.values, ...changes })

  #fill(values: Values) {
    this.emit({ values, isChanged: !equal(values, this.#first), faults: this.#faultsOf(values) })
  }

  /** Returns only the fields that the person has changed. */
  get changes() {
    const { values } = this.state
    const own = Object.entries(values).filter(
      ([key, value]) => !equal(value, this.#first[key as keyof Values]),
    )
    return Object.fromEntries(own) as Partial<Values>
  }

  /** Returns whether the form can be sent. If not, it tells the person the first fault and scrolls to it. */
  checked() {
    this.#isChecked = true
    const faults = this.#faultsOf(this.state.values)
    this.emit({ faults })
    const fault = firstOf(faults)
    if (!fault) return true
    showErrorToast(tell(fault, translate))
    showFirstMark()
    return false
  }

  /**
   * Returns whether somebody else has changed the record meanwhile. Call this with the bank's present values, just
   * before the whole record is sent back. If it was changed, the form takes over the new values, keeps what the person
   * has changed, and asks them to check it again:
   *
   *   if (!form.overtaken(draftOf(await leaves.get(id)))) await send(…)
   *
   * If only a part of the values is sent, such as the id of a person, pass a function `sent` that returns that part.
   */
  overtaken(stored: Values, sent: (values: Values) => unknown = (values) => values) {
    this.#sent.push(this.state.values)
    const isKnown = [this.#first, ...this.#sent].some((known) => sameWords(sent(stored), sent(known)))
    if (isKnown) return false
    this.beginWith(stored)
    showErrorToast(translate('changed_meanwhile'))
    return true
  }

  /** Starts again with these values, but keeps the fields that the person has changed. */
  protected beginWith(stored: Values) {
    const own = this.changes
    this.#first = stored
    this.#sent = []
    this.emit({ values: stored, isChanged: false, faults: this.#faultsOf(stored) })
    this.changed(own)
  }

  #faultsOf(values: Values) {
    return (this.#isChecked && this.rules.faultsOf?.(values)) || {}
  }
}

/**
 * Scrolls to the first fault, once it is drawn. Some fields aren't marked themselves, but have a message below them.
 * Faults in covered forms are left out.
 */
const showFirstMark = () =>
  globalThis.requestAnimationFrame?.(() =>
    document
      .querySelector(':is([data-error], [data-fault]):not([inert] *)')
      ?.scrollIntoView({ block: 'center' }),
  )

export interface FormState<Values> {
  readonly values: Values
  /** Whether the values differ from those with which the form began. */
  readonly isChanged: boolean
  readonly faults: Faults<Values>
}

interface FormRules<Values> {
  faultsOf?(values: Values): Faults<Values>
  /** Adjusts the fields that depend on others, and returns the new values. */
  follow?(values: Values, changes: Partial<Values>): Values
}
