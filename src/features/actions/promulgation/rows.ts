import type { SelectOption } from '../../../ui_kit/dropdowns/SearchableSelectField'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate } from '../../../ui_kit/texts/LanguageController'
import {
  hasArrivalNumber,
  Kind,
  type PromulgationFacts,
  type PromulgationValues,
  releasesFor,
} from './values'

/** A field of the form. Its star marks it; what is enforced stands in `faultsOf`. */
export interface FormRow {
  readonly label: TextKey
  readonly input: FormInput
  /** Always, unless told. */
  when?(values: PromulgationValues, facts: PromulgationFacts): boolean
  readonly required?: boolean | ((values: PromulgationValues) => boolean)
  /** The fault that marks it. */
  readonly error?: TextKey
  /** Names of units and books need more room than others. */
  readonly isLong?: boolean
}

export type FormInput =
  | {
      readonly type: 'text'
      readonly field: FieldOf<string>
      readonly maxLength: number
      /** More than one take the whole width, and count what is typed. */
      readonly lines?: number
      readonly isNumber?: boolean
      readonly hint?: TextKey
    }
  | {
      readonly type: 'list'
      readonly field: FieldOf<number | null>
      readonly canClear?: boolean
      options(facts: PromulgationFacts, values: PromulgationValues): readonly SelectOption[]
    }
  | { readonly type: 'place' }
  | { readonly type: 'date'; readonly field: FieldOf<Date | null>; readonly canClear?: boolean }
  | { readonly type: 'corpus' | 'sender' }

type FieldOf<Value> = {
  [Field in keyof PromulgationValues]: PromulgationValues[Field] extends Value ? Field : never
}[keyof PromulgationValues]

const option = (label: TextKey, id: number): SelectOption => ({ id, label: translate(label) })

export const rows: readonly FormRow[] = [
  {
    label: 'summary',
    input: { type: 'text', field: 'summary', maxLength: 500, lines: 3 },
    required: true,
    error: 'summary_not_empty',
  },
  {
    label: 'content',
    input: { type: 'text', field: 'content', maxLength: 1900, lines: 5 },
    required: true,
    error: 'content_not_empty',
  },
  {
    label: 'carry',
    input: {
      type: 'list',
      field: 'areaId',
      options: ({ catalog }) =>
        catalog.areas.map(({ areaId, description }) => ({ id: areaId, label: description })),
    },
    required: true,
  },
  {
    label: 'priorities',
    input: {
      type: 'list',
      field: 'priorityId',
      options: ({ catalog }) =>
        catalog.priorities.map(({ priorityId, name }) => ({ id: priorityId, label: name })),
    },
    required: true,
  },
  {
    label: 'security',
    input: {
      type: 'list',
      field: 'securityId',
      options: () => [option('security_normal', 1), option('security_private', 2)],
    },
    required: true,
  },
  {
    label: 'form',
    input: {
      type: 'list',
      field: 'typeId',
      options: ({ catalog }) =>
        catalog.documentTypes.map(({ typeId, name }) => ({ id: typeId, label: name })),
    },
    required: true,
  },
  {
    label: 'registerNumber',
    input: { type: 'text', field: 'registerNumber', maxLength: 100, isNumber: true },
    required: true,
    error: 'number_register_not_empty',
  },
  {
    label: 'number_symbol',
    input: { type: 'text', field: 'symbol', maxLength: 100 },
    required: true,
    error: 'number_symbol_not_empty',
  },
  {
    label: 'type_document',
    input: {
      type: 'list',
      field: 'kind',
      options: () => [
        option('send', Kind.sent),
        option('receiver', Kind.received),
        option('public_document', Kind.public),
        option('document_released_outside_orsa', Kind.releasedOutside),
      ],
    },
    required: true,
  },
  {
    label: 'type_note_release',
    isLong: true,
    input: {
      type: 'list',
      field: 'releaseId',
      options: (facts, values) => {
        const books = releasesFor(values, facts).map(({ typeBookPromulgateId, typeBookPromulgateName }) => ({
          id: typeBookPromulgateId ?? 0,
          label: typeBookPromulgateName ?? '',
        }))
        // Several levels may share one.
        return books.filter(({ id }, index) => books.findIndex((book) => book.id === id) === index)
      },
    },
    required: true,
    error: 'type_note_release_not_empty',
  },
  {
    label: 'corpus_document',
    isLong: true,
    input: { type: 'corpus' },
    when: ({ kind }) => kind === Kind.public,
    required: true,
    error: 'org_corpus_not_empty',
  },
  {
    label: 'text_book',
    isLong: true,
    input: {
      type: 'list',
      field: 'bookId',
      canClear: true,
      options: ({ books }) =>
        books.map(({ sysOrganizationId, name }) => ({ id: sysOrganizationId, label: name })),
    },
    when: (_, { keepsBook }) => keepsBook,
    required: ({ kind }) => kind === Kind.received,
    error: 'text_book_not_empty',
  },
  {
    label: 'number_arrive',
    input: { type: 'text', field: 'arrivalNumber', maxLength: 5, isNumber: true },
    when: hasArrivalNumber,
    required: true,
    error: 'number_arrive_not_empty',
  },
  {
    label: 'receive_place',
    isLong: true,
    input: { type: 'place' },
    required: ({ kind }) => kind === Kind.releasedOutside,
    error: 'receive_place_not_empty',
  },
  { label: 'date_valid', input: { type: 'date', field: 'validFrom', canClear: true } },
  {
    label: 'date_expire',
    input: { type: 'date', field: 'expiry', canClear: true },
    error: 'date_expire_fail',
  },
  { label: 'date_issued', input: { type: 'date', field: 'issued' }, required: true },
  { label: 'date_arrive', input: { type: 'date', field: 'arrival' }, required: true },
  { label: 'deadline', input: { type: 'date', field: 'deadline' }, required: true },
  { label: 'receive_place_copies', input: { type: 'text', field: 'copiesPlace', maxLength: 100 } },
  { label: 'number_save', input: { type: 'text', field: 'copies', maxLength: 100, isNumber: true } },
  { label: 'org_send', isLong: true, input: { type: 'sender' }, required: true, error: 'org_send_not_empty' },
  {
    label: 'give_opinion',
    input: { type: 'text', field: 'opinion', maxLength: 500, lines: 5, hint: 'input_opinion' },
  },
]
