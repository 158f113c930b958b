import { sameWords } from '../../models/sameWords'
import {
  type AbbreviateEntry,
  DataCommonDetail,
  type PriorityGroup,
} from '../../services/sign/DataCommonDetail'
import { DetailSignModel } from '../../services/sign/DetailSignModel'
import type { LevelBookMapping } from '../../services/sign/LevelBookMapping'
import { type Classification, SignRepository } from '../../services/sign/SignRepository'
import { FormController } from '../../shared/forms/FormController'
import { isBlank } from '../../shared/forms/faults'
import { changing } from '../../shared/signtext/foundInText'
import { Loaded } from '../../state/Loaded'
import { SessionStore } from '../../state/Session'
import { lookUp } from '../../ui_kit/busy/lookUp'
import { send } from '../../ui_kit/busy/send'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'
import { hasReason } from './facts'

/** The logic of the form that changes the classification of a text. */
export class EditSignController extends FormController<Choices> {
  /** Loads the whole classification, because the service expects all of it back. */
  readonly catalogue = this.own(
    new Loaded<Catalogue>(async (signal) => {
      const catalogue = await this.#ask(signal)
      if (!signal.aborted) this.beginWith(choicesOf(catalogue))
      return catalogue
    }),
  )

  constructor(
    private readonly textId: number,
    private readonly sign = new SignRepository(),
  ) {
    super(choicesOf(nothing), { follow: (choices) => this.#follow(choices) })
  }

  priorityChosen(priorityId: number) {
    const [reason] = groupIn(this.#present, priorityId)?.cvPriorityReasonDTOS ?? []
    const reasonText = this.#present.options.defaultReasonSla
    this.changed({ priorityId, reasonId: reason?.reasonId ?? null, reasonText })
  }

  /** Also changes the text's code to the abbreviation of the form. */
  formChosen({ typeId, abbreviate }: AbbreviateEntry) {
    if (typeId === 1002) showErrorToast(translate('opinion_form_not_choose'))
    else this.changed({ typeId, code: abbreviate })
  }

  /** Returns true if the service has saved the changes. */
  saveRequested = this.single(async () => {
    const { priorityId, reasonText } = this.state.values
    if (hasReason(priorityId) && groupIn(this.#present, priorityId)?.isTextBox && isBlank(reasonText)) {
      showErrorToast(translate('reason_input_error_required'))
      return false
    }
    const catalogue = await lookUp(() => this.#ask(), translate('update_fail'))
    if (!catalogue) return false
    this.catalogue.change(() => catalogue)
    const text = changing(catalogue.detail)
    if (this.overtaken(choicesOf(catalogue), (choices) => requestOf(choices, catalogue))) {
      // Somebody else has changed the text, so reload the page and the lists, too.
      text.changed('refused')
      return false
    }
    const request = requestOf(this.state.values, catalogue)
    const { isDone } = await send(request, () => this.sign.updateDetail(request), {
      success: translate('update_success'),
      failure: translate('update_fail'),
      ...text,
      isDone: async (signal) => {
        const now = await this.#ask(signal)
        return sameWords(requestOf(choicesOf(now), now), request)
      },
    })
    return isDone
  })

  /**
   * Only ordinary texts can be promulgated automatically. If a colleague has changed the priority, the chosen reason
   * may not belong to it. Then the stored reason stays.
   */
  #follow(choices: Choices): Choices {
    const { priorityId, reasonId, securityId, isAutoPromulgate } = choices
    const reasons = groupIn(this.#present, priorityId)?.cvPriorityReasonDTOS ?? []
    const isOfPriority = reasonId === null || reasons.some((reason) => reason.reasonId === reasonId)
    return {
      ...choices,
      reasonId: isOfPriority ? reasonId : this.state.values.reasonId,
      isAutoPromulgate: isAutoPromulgate && securityId === 1,
    }
  }

  async #ask(signal?: AbortSignal): Promise<Catalogue> {
    const { textId } = this
    const [detail, options, books] = await Promise.all([
      this.sign.getSignDetail({ textId, isBefore: false }, signal),
      this.sign.getTextDetail(textId, signal),
      this.sign.getLevelBookMapping(signal),
    ])
    return { detail, options, books }
  }

  get #present() {
    return this.catalogue.state.value ?? nothing
  }
}

const groupIn = ({ options }: Catalogue, priorityId: number): PriorityGroup | undefined =>
  options.groupPriorityDTOS.find((group) => group.priorityId === priorityId)

/** Returns the values that the bank has stored. A typed reason is only in `options`, not in `detail`. */
const choicesOf = ({ detail, options }: Catalogue): Choices => ({
  priorityId: detail.cvPriorityEntity?.priorityId ?? 0,
  reasonId: detail.cvPriorityReason?.reasonId ?? null,
  reasonText: options.defaultReasonSla,
  areaId: detail.area?.areaId ?? 0,
  typeId: detail.documentType?.typeId ?? 0,
  code: detail.code,
  securityId: detail.securityType?.stypeId ?? 0,
  isAutoPromulgate: detail.autoPromulgateText,
})

function requestOf(choices: Choices, catalogue: Catalogue): Classification {
  const { priorityId, reasonId, reasonText, areaId, typeId, code, securityId, isAutoPromulgate } = choices
  const { detail, books } = catalogue
  const { textId, officePublishedIdVof2, levelId, promulgateTypeId } = detail
  const isTyped = groupIn(catalogue, priorityId)?.isTextBox ?? false
  const needsReason = hasReason(priorityId)
  return {
    promulgateId: officePublishedIdVof2,
    isAutoPromulgate,
    textId,
    priorityId,
    userUpdatePriority: SessionStore.current.user.employeeId,
    cvPriorityReasonId: needsReason && !isTyped ? reasonId : null,
    reasonSla: isTyped ? (needsReason ? reasonText : '') : null,
    areaId,
    securityTypeId: securityId,
    typeId,
    code,
    levelId,
    promulgateTypeId,
    promulgatorId: officePublishedIdVof2,
    typeBookPromulgateId: bookOf(books, detail, securityId)?.typeBookPromulgateId ?? null,
  }
}

/** Returns the book in which the text will be promulgated, if it has this security type. */
export function bookOf(
  books: readonly LevelBookMapping[],
  { mediaType, levelId }: DetailSignModel,
  securityId: number,
) {
  if (levelId === null) return undefined
  const bookKind = mediaType === 3 ? 0 : mediaType
  const fitting = books.filter((book) => book.mediaType === bookKind && (bookKind === 0 || bookKind === 4))
  // The list may contain a book twice. Only the last entry counts.
  const single = new Map(fitting.map((book) => [book.typeBookPromulgateId, book]))
  return [...single.values()].find((book) => book.securityType === securityId && book.levelId === levelId)
}

export interface Catalogue {
  /** The text as the bank has it. */
  readonly detail: DetailSignModel
  readonly options: DataCommonDetail
  readonly books: readonly LevelBookMapping[]
}

/** Used until the catalogue has loaded. */
const nothing: Catalogue = { detail: new DetailSignModel(), options: new DataCommonDetail(), books: [] }

interface Choices {
  readonly priorityId: number
  /** Some priorities have reasons to choose from, for others the reason is typed. */
  readonly reasonId: number | null
  readonly reasonText: string
  readonly areaId: number
  readonly typeId: number
  readonly code: string
  readonly securityId: number
  readonly isAutoPromulgate: boolean
}
