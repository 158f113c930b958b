import { equal } from '../../models/equality'
import { sameWords } from '../../models/sameWords'
import type { AbbreviateEntry, DataCommonDetail, PriorityGroup } from '../../services/sign/DataCommonDetail'
import { DetailSignModel } from '../../services/sign/DetailSignModel'
import type { LevelBookMapping } from '../../services/sign/LevelBookMapping'
import { type Classification, SignRepository } from '../../services/sign/SignRepository'
import { foundInText } from '../../shared/signtext/foundInText'
import { Loaded } from '../../state/Loaded'
import { SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { send } from '../../ui_kit/busy/send'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'
import { hasReason } from './facts'

/** How a text is classified, as somebody changes it. */
export class EditSignController extends StateController<EditSignState> {
  /** All of the classification goes back to the bank: it begins with the present one. */
  readonly catalogue = this.own(
    new Loaded<Catalogue>(async (signal) => {
      const { textId } = this
      const [detail, options, books] = await Promise.all([
        this.sign.getSignDetail({ textId, isBefore: false }, signal),
        this.sign.getTextDetail(textId, signal),
        this.sign.getLevelBookMapping(signal),
      ])
      // Only there the service tells the reason that was typed.
      const stored = { ...choicesOf(detail), reasonText: options.defaultReasonSla }
      if (!signal.aborted) this.emit({ ...stored, stored })
      return { detail, options, books }
    }),
  )

  constructor(
    private readonly textId: number,
    private readonly sign = new SignRepository(),
  ) {
    const stored = choicesOf(new DetailSignModel())
    super({ ...stored, stored })
  }

  priorityChosen(priorityId: number) {
    const [reason] = this.#groupOf(priorityId)?.cvPriorityReasonDTOS ?? []
    const { reasonText } = this.state.stored
    this.emit({ priorityId, reasonId: reason?.reasonId ?? null, reasonText })
  }

  /** Brings its own sign for the text's number. */
  formChosen({ typeId, abbreviate }: AbbreviateEntry) {
    if (typeId === 1002) showErrorToast(translate('opinion_form_not_choose'))
    else this.emit({ typeId, code: abbreviate })
  }

  /** Only ordinary texts are promulgated by themselves. */
  securityChosen(securityId: number) {
    this.emit({ securityId, isAutoPromulgate: this.state.isAutoPromulgate && securityId === 1 })
  }

  /** What needs no rule. */
  changed(
    changes: Partial<Pick<Choices, 'reasonId' | 'reasonText' | 'areaId' | 'code' | 'isAutoPromulgate'>>,
  ) {
    this.emit(changes)
  }

  /** True when the service has it. */
  saveRequested = this.single(async () => {
    const { value: catalogue } = this.catalogue.state
    if (!catalogue) return false
    const { priorityId, reasonId, reasonText } = this.state
    const isTyped = this.#groupOf(priorityId)?.isTextBox ?? false
    const needsReason = hasReason(priorityId)
    if (isTyped && needsReason && reasonText.trim() === '') {
      showErrorToast(translate('reason_input_error_required'))
      return false
    }
    const typedReason = needsReason ? reasonText : ''
    const body = this.#bodyWith(catalogue, {
      cvPriorityReasonId: isTyped || !needsReason ? null : reasonId,
      reasonSla: isTyped ? typedReason : null,
    })
    const { isDone } = await send(body, () => this.sign.updateDetail(body), {
      success: translate('update_success'),
      failure: translate('update_fail'),
      ...foundInText(catalogue.detail, async (text) => {
        const { stored: _, ...wanted } = this.state
        const now = await text.detail()
        const reasons = { reasonId: body.cvPriorityReasonId, reasonText: body.reasonSla ?? '' }
        return sameWords({ ...choicesOf(now), reasonText: now.reasonSla }, { ...wanted, ...reasons })
      }),
    })
    return isDone
  })

  #bodyWith(
    { detail, books }: Catalogue,
    reason: Pick<Classification, 'cvPriorityReasonId' | 'reasonSla'>,
  ): Classification {
    const { textId, officePublishedIdVof2, levelId, promulgateTypeId } = detail
    const { priorityId, areaId, typeId, code, securityId, isAutoPromulgate } = this.state
    return {
      promulgateId: officePublishedIdVof2,
      isAutoPromulgate,
      textId,
      priorityId,
      userUpdatePriority: SessionStore.current.user.employeeId,
      ...reason,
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

  #groupOf(priorityId: number): PriorityGroup | undefined {
    const { options } = this.catalogue.state.value ?? {}
    return options?.groupPriorityDTOS.find((group) => group.priorityId === priorityId)
  }
}

const choicesOf = (detail: DetailSignModel): Choices => ({
  priorityId: detail.cvPriorityEntity?.priorityId ?? 0,
  reasonId: detail.cvPriorityReason?.reasonId ?? null,
  reasonText: '',
  areaId: detail.area?.areaId ?? 0,
  typeId: detail.documentType?.typeId ?? 0,
  code: detail.code,
  securityId: detail.securityType?.stypeId ?? 0,
  isAutoPromulgate: detail.autoPromulgateText,
})

export const hasChanges = ({ stored, ...choices }: EditSignState) => !equal(choices, stored)

/** The book in which the text will be promulgated, when it has this security type. */
export function bookOf(
  books: readonly LevelBookMapping[],
  { mediaType, levelId }: DetailSignModel,
  securityId: number,
) {
  if (levelId === null) return undefined
  const bookKind = mediaType === 3 ? 0 : mediaType
  const fitting = books.filter((book) => book.mediaType === bookKind && (bookKind === 0 || bookKind === 4))
  // A book that comes twice counts as it comes last.
  const single = new Map(fitting.map((book) => [book.typeBookPromulgateId, book]))
  return [...single.values()].find((book) => book.securityType === securityId && book.levelId === levelId)
}

/** With the chosen one first; the others keep their order. */
export const chosenFirst = <Option extends { readonly id: number }>(
  options: readonly Option[],
  chosenId: number | null,
) => [...options.filter(({ id }) => id === chosenId), ...options.filter(({ id }) => id !== chosenId)]

export interface Catalogue {
  /** As the bank has it. */
  readonly detail: DetailSignModel
  readonly options: DataCommonDetail
  readonly books: readonly LevelBookMapping[]
}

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

export interface EditSignState extends Choices {
  /** As the bank has it. */
  readonly stored: Choices
}
