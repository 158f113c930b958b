import { expect, test } from 'vitest'
import { UserRoles } from '../../../models/enumerations'
import { isCumulative, signingFigures, signingViews, speaksOfFiles } from './signingFigures'

const person = (
  roleLevel: 'lddv' | 'tl' | 'vt' | 'nv',
  flags: 'isTgd' | 'hasTgdLeader' | 'hasAssistants' | '' = '',
) => ({
  roleLevel: UserRoles[roleLevel],
  isTgd: false,
  hasTgdLeader: false,
  hasAssistants: false,
  ...(flags && { [flags]: true }),
})

test.each([
  ['a leader', person('lddv'), 2, ['waiting_sign 1 -10', 'signed 1 -40', 'rejected 1 -20']],
  ['a leader about assistants', person('lddv'), 1, ['waiting_approved 6 10', 'wait_records 6 91']],
  [
    'the top management',
    person('lddv', 'isTgd'),
    2,
    ['waiting_sign_file 1 -10', 'signed 1 -40', 'rejected 1 -20'],
  ],
  [
    'the top management about assistants',
    person('lddv', 'isTgd'),
    1,
    ['waiting_approved_file 6 10', 'wait_records_cummulative 6 91'],
  ],
  ['an assistant', person('tl'), 1, ['waiting_approved 3 10', 'wait_records 3 91']],
  [
    'an assistant of the top management',
    person('tl', 'hasTgdLeader'),
    1,
    ['waiting_approved_file 3 10', 'wait_records_cummulative 3 91'],
  ],
  ['an assistant about leaders', person('tl'), 2, ['waiting_sign 3 93', 'signed 3 94', 'rejected 3 95']],
  ['a clerk', person('vt'), 1, ['waiting_ks 4 0', 'reviewed_modality 4 4', 'rejected 4 2']],
  ['staff', person('nv'), 1, ['sign_processing 0 1', 'sign_wait_promulgate 0 3', 'sign_promulgated 0 4']],
] as const)('the figures for %s', (_, who, view, expected) => {
  const shown = signingFigures(who, view).map(
    ({ label, listKind, status }) => `${label} ${listKind} ${status}`,
  )
  expect(shown).toEqual(expected)
})

test.each([
  ['a leader without assistants', person('lddv'), undefined],
  ['a leader', person('lddv', 'hasAssistants'), ['2 boss', '1 assistant']],
  ['an assistant', person('tl'), ['1 assistant', '2 boss']],
  ['an assistant of the top management', person('tl', 'hasTgdLeader'), ['1 vp_ceo', '2 ceo']],
  ['a clerk of a leader in the top management', person('vt', 'hasTgdLeader'), undefined],
])('the views for %s', (_, who, expected) => {
  expect(signingViews(who)?.map(({ value, label }) => `${value} ${label}`)).toEqual(expected)
})

test('only for the top management and its assistants the labels speak of files and figures are cumulative', () => {
  expect([person('tl', 'hasTgdLeader'), person('vt', 'hasTgdLeader')].map(speaksOfFiles)).toEqual([
    true,
    false,
  ])
  expect(isCumulative(person('tl', 'hasTgdLeader'), 1)).toBe(true)
  expect(isCumulative(person('tl', 'hasTgdLeader'), 2)).toBe(false)
  expect(isCumulative(person('tl'), 1)).toBe(false)
})
