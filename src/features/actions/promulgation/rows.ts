import type { FormRow } from '../../../shared/forms/FormRow'
import { type SelectOption, sortOptions } from '../../../ui_kit/dropdowns/SearchableSelectField'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate } from '../../../ui_kit/texts/LanguageController'
import {
  hasArrivalNumber,
  Kind,
  type PromulgationFacts,
  type PromulgationValues,
  releasesFor,
} from './values'

/** Returns the fields of the form. Long lists of options are sorted by name. Short ones keep their order. */
export const rowsOf = (facts: PromulgationFacts): readonly FormRow<PromulgationValues>[] => [
  { label: 'summary', kind: 'text', key: 'summary', lines: 3, maxLength: 500, required: true },
  { label: 'content', kind: 'text', key: 'content', lines: 5, maxLength: 1900, required: true },
  {
    label: 'carry',
    kind: 'search',
    key: 'areaId',
    options: sortOptions(facts.catalog.areas.map(({ areaId: id, description: label }) => ({ id, label }))),
    required: true,
    width: 'short',
  },
  {
    label: 'priorities',
    kind: 'search',
    key: 'priorityId',
    options: facts.catalog.priorities.map(({ priorityId: id, name: label }) => ({ id, label })),
    required: true,
    width: 'short',
  },
  {
    label: 'security',
    kind: 'search',
    key: 'securityId',
    options: [option('security_normal', 1), option('security_private', 2)],
    required: true,
    width: 'short',
  },
  {
    label: 'form',
    kind: 'search',
    key: 'typeId',
    options: sortOptions(facts.catalog.documentTypes.map(({ typeId: id, name: label }) => ({ id, label }))),
    required: true,
    width: 'short',
  },
  {
    label: 'registerNumber',
    kind: 'number',
    key: 'registerNumber',
    maxLength: 100,
    required: true,
    width: 'short',
  },
  { label: 'number_symbol', kind: 'text', key: 'symbol', maxLength: 100, required: true, width: 'short' },
  {
    label: 'type_document',
    kind: 'search',
    key: 'kind',
    options: [
      option('send', Kind.sent),
      option('receiver', Kind.received),
      option('public_document', Kind.public),
      option('document_released_outside_orsa', Kind.releasedOutside),
    ],
    required: true,
    width: 'short',
  },
  {
    label: 'type_note_release',
    kind: 'search',
    key: 'releaseId',
    options: (values) => booksFor(values, facts),
    required: true,
    width: 'long',
  },
  {
    label: 'corpus_document',
    kind: 'units',
    key: 'corpus',
    nameOf: ({ pathName, name }) => pathName || name,
    when: ({ kind }) => kind === Kind.public,
    required: true,
    width: 'long',
  },
  {
    label: 'text_book',
    kind: 'search',
    key: 'bookId',
    options: sortOptions(facts.books.map(({ sysOrganizationId: id, name: label }) => ({ id, label }))),
    when: () => facts.keepsBook,
    required: ({ kind }) => kind === Kind.received,
    width: 'long',
  },
  {
    label: 'number_arrive',
    kind: 'number',
    key: 'arrivalNumber',
    maxLength: 5,
    when: (values) => hasArrivalNumber(values, facts),
    required: true,
    width: 'short',
  },
  {
    label: 'receive_place',
    kind: 'search',
    key: 'receivePlace',
    options: placesOf(facts),
    required: ({ kind }) => kind === Kind.releasedOutside,
    width: 'long',
  },
  { label: 'date_valid', kind: 'day', key: 'validFrom', width: 'long' },
  { label: 'date_expire', kind: 'day', key: 'expiry', width: 'long' },
  { label: 'date_issued', kind: 'day', key: 'issued', required: true, width: 'short' },
  { label: 'date_arrive', kind: 'day', key: 'arrival', required: true, width: 'short' },
  { label: 'deadline', kind: 'day', key: 'deadline', required: true, width: 'short' },
  { label: 'receive_place_copies', kind: 'text', key: 'copiesPlace', maxLength: 100, width: 'short' },
  { label: 'number_save', kind: 'number', key: 'copies', maxLength: 100, width: 'short' },
  { label: 'org_send', kind: 'unit', key: 'sender', required: true, width: 'long' },
  { label: 'give_opinion', kind: 'text', key: 'opinion', lines: 5, maxLength: 500, hint: 'input_opinion' },
]

const option = (label: TextKey, id: number): SelectOption => ({ id, label: translate(label) })

/** Returns the books to choose from. Several releases may have the same book, which is listed only once. */
function booksFor(values: PromulgationValues, facts: PromulgationFacts) {
  const names = new Map(
    releasesFor(values, facts).map((release) => [
      release.typeBookPromulgateId ?? 0,
      release.typeBookPromulgateName || 'N/A',
    ]),
  )
  return sortOptions([...names].map(([id, label]) => ({ id, label })))
}

/**
 * Returns the places that can receive the text. Its present place is included, even if the catalogue doesn't have it.
 */
function placesOf({ catalog, text }: PromulgationFacts) {
  const places = new Set([...(catalog.receiverPlaces ?? []), text.receiverPlace])
  return sortOptions([...places].filter(Boolean).map((place) => ({ id: place, label: place })))
}
