import { equal } from '../../models/equality'
import { sameWords } from '../../models/sameWords'
import { StateController } from '../../state/StateController'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'
import { type Faults, firstOf, tell } from './faults'

/**
 * What is filled into a form. Nothing is marked until it is checked; from then on each field is, until it is right:
 *
 *   const form = useController(() => new FormController(emptyLeave, { faultsOf }))
 *   const { values, faults, isChanged } = useControllerState(form)
 *   const save = async () => form.checked() && (await send(values, () => leaves.save(values), { … })).isDone && close(true)
 *
 *   <FormFields rows={rows} values={values} faults={faults} onChange={form.changed} />
 */
export class FormController<Values extends object> extends StateController<FormState<Values>> {
  #first: Values
  /** What the bank may have from here: an answer can be lost. */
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

  /** Takes back what `changes` gave, as it was: nothing follows it again. */
  restored = (changes: Partial<Values>) => this.#fill({ ...this.state.values, ...changes })

  #fill(values: Values) {
    this.emit({ values, isChanged: !equal(values, this.#first), faults: this.#faultsOf(values) })
  }

  /** Of the person alone: the other fields are as the form began. */
  get changes() {
    const { values } = this.state
    const own = Object.entries(values).filter(
      ([key, value]) => !equal(value, this.#first[key as keyof Values]),
    )
    return Object.fromEntries(own) as Partial<Values>
  }

  /** Tells what has to be put right first, and shows where. True when it can go out. */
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
   * Asked with what the bank has now, just before a changed record goes back as a whole: whether somebody else has changed it
   * since. Then the fields that the person has left alone follow, those they changed stay, and they are told to look again:
   *
   *   if (!form.overtaken(draftOf(await leaves.get(id)))) await send(…)
   *
   * Where values hold more than what goes out, such as a whole person, `sent` says what counts.
   */
  overtaken(stored: Values, sent: (values: Values) => unknown = (values) => values) {
    this.#sent.push(this.state.values)
    const isKnown = [this.#first, ...this.#sent].some((known) => sameWords(sent(stored), sent(known)))
    if (isKnown) return false
    this.beginWith(stored)
    showErrorToast(translate('changed_meanwhile'))
    return true
  }

  /** The fields that the person has changed stay so. */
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

/** Once it is drawn. Forms below this page or dialog may have some too. */
const showFirstMark = () =>
  globalThis.requestAnimationFrame?.(() =>
    document.querySelector('[data-error]:not([inert] *)')?.scrollIntoView({ block: 'center' }),
  )

export interface FormState<Values> {
  readonly values: Values
  /** Whether something would be lost. */
  readonly isChanged: boolean
  readonly faults: Faults<Values>
}

interface FormRules<Values> {
  faultsOf?(values: Values): Faults<Values>
  /** Where fields follow others: the changed values, as they are from now on. */
  follow?(values: Values, changes: Partial<Values>): Values
}
